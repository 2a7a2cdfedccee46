#pragma once
#include <string>
#include <vector>

/// A line of a tour: "expect Mail_000/Title A gift" is the verb, its subject and the rest.
struct TourStep {
    int line = 0;
    std::string verb, subject, rest;

    std::string Text() const { return rest.empty() ? subject : subject + " " + rest; }  // all behind the verb
};

/// What a player does from one login on. A file of `content/tours/` has one, or one for each `account` line:
/// those of mail.txt are named "mail", "mail_2" …
struct TourFile {
    std::string name, file;
    std::string feature;  // the folder of its scenes
    std::string account = "advanced";
    std::vector<TourStep> steps;

    static const std::vector<TourFile>& All();
    static std::vector<TourFile> Read(const std::string& file, std::istream& text);
};

/// The scene files of that feature, or of all, that no tour opens or sees. It only reads the tours: each of
/// them proves, in whichever process it runs, that it shows what it names.
std::vector<std::string> ScenesWithoutTour(const std::vector<TourFile>& tours,
                                           const std::string& feature = {});
