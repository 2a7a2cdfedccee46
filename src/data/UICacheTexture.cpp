/*
 * Shows pictures from the web on UI images and can keep the downloaded bytes in a file cache. The
 * public functions wrap their target in a callback and hand it to Fetch, which calls it at once
 * for a cached picture or otherwise after a good download. Open must come first for caching;
 * without it each fetch downloads.
 */
#include "data/UICacheTexture.h"

#include "engine/base/Static.h"
#include "engine/device/FileCache.h"
#include "engine/device/WebRequest.h"
#include "engine/screen/Image.h"
#include "engine/screen/RawImage.h"
#include "framework/DownloadLog.h"
#include "framework/Logging.h"

namespace {

Static<std::optional<FileCache>> s_cache;

std::string FileNameOf(std::string_view url) {
    // The query goes first, so that a slash or dot in it can't mislead the searches:
    // "a/pic.png?v=1.2" gives "pic". A missing slash or dot leaves the rest whole.
    url = url.substr(0, url.find_first_of("?#"));
    url = url.substr(url.rfind('/') + 1);
    return std::string(url.substr(0, url.rfind('.')));
}

Picture Decode(const std::string& bytes, const std::string& name) {
    return Picture::Decode({reinterpret_cast<const uint8_t*>(bytes.data()), bytes.size()}, name);
}

using Show = std::function<void(Ptr<Texture> texture)>;

void Fetch(const std::string& url, std::string name, bool isKept, const Show& show) {
    if (name.empty()) name = FileNameOf(url);
    if (auto kept = isKept && *s_cache ? (*s_cache)->Read(url) : std::nullopt)
        return show(Texture::From(Decode(*kept, name)));

    float start = UtilFunction::LogTime();
    // The callback copies all it uses, since the arguments taken by reference may be gone when the
    // answer comes.
    WebRequest::Get(url)->Send([=](WebRequest& request) {
        UtilFunction::Vask_SendDownloadLog(
            request.IsFine() ? VaskDownloadType::Donload : VaskDownloadType::Fail, name,
            static_cast<int>(request.Received()), UtilFunction::LogTime() - start);
        if (!request.IsFine()) return;
        Picture picture = Decode(request.Body(), name);
        if (picture.IsEmpty()) return;  // not kept either, or it would fail for ever
        if (isKept && *s_cache) (*s_cache)->Write(url, request.Body());
        show(Texture::From(std::move(picture)));
    });
}

Show ShowOn(const Ref<Image>& image, const std::string& name) {
    return [image, name](Ptr<Texture> texture) {
        // Checked again because the image may have gone while the download ran.
        if (!image) return;
        image->SetSprite(Sprite::From(std::move(texture), name));
        image->GetObject().SetActive(true);
    };
}

}  // namespace

namespace UICacheTexture {

void Open(const std::string& folder) {
    s_cache->emplace(folder);
}

void ClearCache() {
    if (*s_cache) (*s_cache)->Clear();
}

void DownLoad_Fetch(const std::string& strWebUrl, const Ref<RawImage>& rawImage, std::string onlyFileName) {
    if (!rawImage) return;
    Fetch(strWebUrl, std::move(onlyFileName), true, [rawImage](Ptr<Texture> texture) {
        if (!rawImage) return;
        rawImage->SetTexture(std::move(texture));
        rawImage->SetEnabled(true);
    });
}

void DownLoad_FetchImage(const std::string& strWebUrl, const Ref<Image>& bannerImage,
                         std::string onlyFileName) {
    // The name is copied twice and not moved, as the order in which arguments are evaluated is not
    // fixed.
    if (bannerImage) Fetch(strWebUrl, onlyFileName, true, ShowOn(bannerImage, onlyFileName));
}

void DownLoad_FreshImage(const std::string& strWebUrl, const Ref<Image>& bannerImage) {
    if (bannerImage) Fetch(strWebUrl, {}, false, ShowOn(bannerImage, {}));
}

}  // namespace UICacheTexture
