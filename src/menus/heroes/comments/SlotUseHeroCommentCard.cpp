/*
 * Fills one row of a hero's comment list and sends the player's like or report of it. SetCardData
 * keeps the comment, fits the card to its text and asks for a draw; Draw fills in the rest and
 * leaves the buttons and the like count to DrawAppraisal. Both click handlers go through Appraise,
 * which sends only once its question is answered. What was liked or reported is not kept here but
 * read from g_SelectStageInfo at each draw.
 */
#include "menus/heroes/comments/SlotUseHeroCommentCard.h"

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "engine/base/Format.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "framework/values/TextHelpers.h"
#include "menus/shared/Card.h"
#include "net/NetworkManager.h"
#include "net/requests/hero/HeroStatsRequests.h"
#include "state/UserData.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/hero/HeroStatsData.h"
#include "state/stage/PreLocalStatus.h"
#include "ui/UIScreenSprite.h"
#include "ui/popups/Ask.h"

using namespace UtilFunction;
using PreLocalStatus::g_SelectStageInfo;

COMPONENT(SlotUseHeroCommentCard, Card)
FIELDS(Name, Desc, LikeCount, LikeIcon, MessageTypeImg, BG, LikeButton, AccusationButton)
HANDLERS(OnClickLike, OnClickBad) NEEDS(Name, Desc, LikeCount, LikeIcon, BG);

void SlotUseHeroCommentCard::SetCardData(const Ptr<HeroStatsMessageData>& data) {
    constexpr float LEAST_TEXT_HEIGHT = 34, MOST_TEXT_HEIGHT = 200, AROUND_TEXT = 60;
    slotShowData = data;
    Desc->SetText(EscapeMarks(data->sContents));
    // The label must hold its new text before it is measured. A preferred height of 50.2 becomes
    // 51 and the card 111 high; the card stays between 94 and 260.
    float height = std::clamp(std::ceil(Desc->PreferredHeight()), LEAST_TEXT_HEIGHT, MOST_TEXT_HEIGHT);
    GetObject().SetSize({GetObject().Size().x, height + AROUND_TEXT});
    MarkDue();
}

void SlotUseHeroCommentCard::Draw() {
    using enum _tagHeroStatsMessageType;
    // SetCardData must have run before the first draw, as the comment is used without a null
    // check.
    const HeroStatsMessageData& comment = *slotShowData;
    bool isOwn = comment.nCSN == UserData::sCharacterData->CSN;
    Name->SetText(Format("Lv.{0} {1}", comment.nAccountLevel, EscapeMarks(comment.sName)));
    Name->SetColor(HexToColor(isOwn ? "#82b4ff" : "#e9bd57"));
    BG->SetSprite(ResManager::GetResSprite(isOwn ? "ListRowOn" : "ListRow"));
    // Every type but BEST gets the "hot" sprite, so ADMIN_CHOICE shows that one; for the remaining
    // types the image is hidden just below.
    SetUI_ImageEnabled(
        MessageTypeImg,
        ResManager::GetResSprite(comment.eMessageType == BEST ? "i_list_label_best" : "i_list_label_hot"));
    SetUI_ActiveSelf(MessageTypeImg, comment.eMessageType == BEST || comment.eMessageType == ADMIN_CHOICE);
    DrawAppraisal(isOwn);
}

void SlotUseHeroCommentCard::DrawAppraisal(bool isOwn) {
    constexpr float PALE = 0.5f;
    bool isLiked = g_SelectStageInfo->checkUseHeroMessageLike(slotShowData->nSN);
    bool canBeLiked = !isOwn && !isLiked;
    // A report counts only while a like is still possible, so the player's own comments and those
    // already liked are never drawn pale.
    bool isReported = canBeLiked && g_SelectStageInfo->checkUseHeroMessageAccusation(slotShowData->nSN);
    SetUI_ActiveSelf(LikeButton, canBeLiked);
    // After a report the like button stays visible but dead, while the report button disappears.
    SetUI_ButtonInteractable(LikeButton, !isReported);
    SetUI_ActiveSelf(AccusationButton, canBeLiked && !isReported);
    LikeIcon->SetSprite(ResManager::GetResSprite(isOwn     ? "i_list_label_good01"
                                                 : isLiked ? "i_list_label_good02"
                                                           : "i_bt_good"));
    LikeIcon->SetAlpha(isReported ? PALE : 1);
    LikeCount->SetText(std::to_string(slotShowData->nLikeCount));
    LikeCount->SetAlpha(isReported ? PALE : 1);
}

void SlotUseHeroCommentCard::OnClickLike() {
    constexpr int REALLY_LIKE = 20744;
    Appraise(REALLY_LIKE, HeroMessageAppraisal::LIKE);
}

void SlotUseHeroCommentCard::OnClickBad() {
    constexpr int REALLY_REPORT = 20747;
    Appraise(REALLY_REPORT, HeroMessageAppraisal::REPORT);
}

/// The question has no owner: the list may make its cards anew before it is answered.
void SlotUseHeroCommentCard::Appraise(int question, HeroMessageAppraisal appraisal) {
    // The callback holds the comment itself and not the card, so the answer still concerns the
    // right comment if the card has been given another or is gone.
    Ask(nullptr, ResManagerMessage::GetMsg(question), [comment = slotShowData, appraisal] {
        NetworkManager::SendPacket_HeroStatsMessageLike(comment->nSN, comment->nHeroID, appraisal);
    });
}
