#pragma once
#include "menus/guild/GuildScene.h"

class CardList;
class Image;
class InputField;
class Label;
class Slider;
class Toggle;

/// A guild at a glance, on one screen: the player's own with its members, or the form to found one, or those
/// to join. It is opened with the `eGuildTabType` of one of the three.
class ZiVuriScreen_Guild : public GuildScene {
public:
    enum class eGuildTabType { MAIN_TAB, CREATE_TAB, JOINTAB };
    enum class eGuildContentType { NONE, GUILD_INFO, GUILD_MEMBER, CREATE_GUILD, RECOMMEND_GUILD };

    void OnCreate() override;
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnTab(int content) { ChangeContent(static_cast<eGuildContentType>(content)); }
    void OnButtonLanguage();
    void OnButtonGuildJoinType();
    void OnButtonCreateGuild();

    Ref<Object> m_MainTab, m_CreateTab, m_JoinTab;
    Ref<Object> m_GuildInfoPanel, m_GuildMemberPanel, m_CreateGuildPanel, m_GuildListPanel;
    Ref<CardList> m_GuildListContent, m_GuildScoreListContent, m_GuildMemberContent;

    Ref<Image> m_GuildMark;
    Ref<Slider> m_GuildExpGauge;
    Ref<Label> m_GuildNameText, m_GuildMessageText, m_GuildExpText, m_GuildMasterNameText,
        m_GuildMemberCountText;
    Ref<Label> m_GuildLanguageText, m_GuildJoinTypeText, m_TotalGuildScoreText;

    Ref<InputField> m_CreateGuildNameInput, m_CreateGuildMessageInput;
    Ref<Label> m_CreateGuildLanguageText, m_CreateGuildJoinTypeText;

private:
    void ChangeTabType(eGuildTabType eType);
    void ChangeContent(eGuildContentType eType);
    void MakeGuildInfo();
    void MakeGuildMember();
    void MakeRecommendGuildList();
    void OnFounded();

    eGuildContentType m_SelectTab = eGuildContentType::NONE;
    int m_language = 0, m_joinType = 0;  // of the form
};
