#pragma once

/// The compiled shaders that the driver keeps on the disk. Software drawing compiles a shader anew for each
/// way of blending and kind of texture: that takes 20 ms and more, and 1 ms once it lies there.
namespace ShaderCache {

/// Draws something in each of the ways in which the client draws.
void Fill();

/// The same in a process of its own, so that nobody waits for it. To be called before there are threads.
void FillAside();

}  // namespace ShaderCache
