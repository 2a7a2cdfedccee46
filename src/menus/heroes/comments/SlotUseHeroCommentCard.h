#pragma once
#include "menus/shared/Card.h"

class Button;
class Image;
class Label;
struct HeroStatsMessageData;
enum class HeroMessageAppraisal;

/// What one player says of a hero; others can like it or report it, once. It is as high as its text needs.
class SlotUseHeroCommentCard : public Card {
public:
    void SetCardData(const Ptr<HeroStatsMessageData>& data);

protected:
    void Draw() override;
    void OnClickLike();
    void OnClickBad();

    Ref<Label> Name, Desc, LikeCount;
    Ref<Image> LikeIcon, MessageTypeImg, BG;
    Ref<Button> LikeButton, AccusationButton;

private:
    void DrawAppraisal(bool isOwn);
    void Appraise(int question, HeroMessageAppraisal appraisal);

    Ptr<HeroStatsMessageData> slotShowData;
};
