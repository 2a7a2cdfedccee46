/*
 * Checks that pictures from the web are cached and reach the elements that asked for them. Show
 * gives the server one answer, asks for the picture, runs a few frames and returns the width that
 * is shown. Pictures are told apart by their width, so a test can see whether one came from the
 * cache or from the new answer.
 */
#include "data/UICacheTexture.h"

#include "engine/device/WebRequest.h"
#include "engine/draw/Picture.h"
#include "engine/objects/Frame.h"
#include "engine/screen/Image.h"
#include "engine/screen/RawImage.h"
#include "tests/TempFolder.h"
#include "tests/data/TablesTest.h"

namespace {

constexpr char URL[] = "http://web/banners/Summer.png?v=2";

class CachedPictures : public TablesTest {
protected:
    CachedPictures() {
        // Each test has its own temporary folder, so no picture of another test is found in the
        // cache.
        UICacheTexture::Open(folder / "pictures");
        image = Object::Make("Banner")->Add<RawImage>();
    }

    static std::string Png(int width) {
        auto bytes = Picture(width, 3).EncodePng();
        return {bytes.begin(), bytes.end()};
    }
    /// Width of the picture that is shown when the server gives this answer; 0 for none.
    int Show(const WebRequest::Answer& answer) {
        WebRequest::AnswerFrom({{URL, answer}});
        // Without this a picture from the call before would look like a success of this one.
        image->SetTexture(nullptr);
        UICacheTexture::DownLoad_Fetch(URL, image);
        // The answer reaches the element in a later frame, not within the call.
        for (int i = 0; i < 3; ++i) Frame::Run();
        return image->GetTexture() ? image->GetTexture()->Width() : 0;
    }

    const TempFolder folder;
    Ref<RawImage> image;
};

TEST_F(CachedPictures, APictureIsDownloadedOnce) {
    EXPECT_EQ(Show({.body = Png(5)}), 5);
    // The server now fails, so the width 5 can come from the cache alone; after ClearCache the new
    // picture is fetched.
    EXPECT_EQ(Show({.status = 404}), 5);
    UICacheTexture::ClearCache();
    EXPECT_EQ(Show({.body = Png(6)}), 6);
}

TEST_F(CachedPictures, WhatFailsIsAskedForAnew) {
    // The body is a whole picture, but the status decides. None of the three failures may be
    // stored, or the last request would not show 7.
    EXPECT_EQ(Show({.status = 404, .body = Png(5)}), 0);
    EXPECT_EQ(Show({.error = "no line"}), 0);
    EXPECT_EQ(Show({.body = "<html>no picture</html>"}), 0);
    EXPECT_EQ(Show({.body = Png(7)}), 7);
}

TEST_F(CachedPictures, AnElementThatIsGoneGetsNothing) {
    WebRequest::AnswerFrom({{URL, {.body = Png(5)}}});
    auto banner = Object::Make("Other")->Add<Image>();
    UICacheTexture::DownLoad_FetchImage(URL, banner, "Summer");
    UICacheTexture::DownLoad_Fetch(URL, image);
    // Both elements wait for the same address. The loss of one must not disturb the other, which
    // is switched on when its picture arrives.
    image->GetObject().DestroyNow();
    banner->GetObject().SetActive(false);
    for (int i = 0; i < 3; ++i) Frame::Run();
    EXPECT_TRUE(banner->GetObject().ActiveSelf());
    EXPECT_EQ(banner->GetSprite()->name, "Summer");
}

}  // namespace
