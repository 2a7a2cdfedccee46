#pragma once
#include <string_view>

class Object;
struct SceneElement;

/// Puts an object where the attributes of its element say:
///
///   at="top-left"    center, top, bottom, left, right, top-left …: that point of it on the same point of its
///   parent;
///                    fill: as large as its parent
///   size="200,46"    in design units; "*" goes over the parent's whole width or height
///   margin="14"      kept free from the parent's edges: one number, or left, bottom, right, top
///   offset="0,-10"   moved from there
///   anchors="0,0,1,0.5"  pivot="0.5,1"  in place of what `at` gives
///   scale="1"  angle="90"  layer="2"
///   position="1,0,2"  for what stands in space and has no rectangle
///   rotation="40,0,0"  degrees around x, y and z
void SetPlace(Object& object, const SceneElement& element);

bool IsPlaceAttribute(std::string_view name);
