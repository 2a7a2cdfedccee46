#pragma once

class InPacket;

/// The result of every battle that has no request of its own, and the server's answer.
namespace StageResult {

void Report(bool isEscape);
void OnResponseStageResult(InPacket& iPacket);

}  // namespace StageResult
