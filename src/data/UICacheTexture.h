#pragma once
#include <string>

#include "engine/objects/Ref.h"

class Image;
class RawImage;

/// Pictures from the web: banners of events and shops. Each is downloaded once, and kept on the device. An
/// element shows what it had until the picture is there, and for good when it cannot be had.
namespace UICacheTexture {

/// Where they are kept; before that every picture is downloaded each time.
void Open(const std::string& folder);
void ClearCache();

/// `onlyFileName` names the picture in logs; without it, the file name of the address does.
void DownLoad_Fetch(const std::string& strWebUrl, const Ref<RawImage>& rawImage,
                    std::string onlyFileName = {});
void DownLoad_FetchImage(const std::string& strWebUrl, const Ref<Image>& bannerImage,
                         std::string onlyFileName = {});
/// For a picture that changes under its address: it is neither taken from the device nor kept there.
void DownLoad_FreshImage(const std::string& strWebUrl, const Ref<Image>& bannerImage);

}  // namespace UICacheTexture
