/*
 * Lays out the window that shows a player. Build takes bands from the body, top to bottom, and
 * hands each to a method that fills it with still empty controls below the profile object. The
 * hero's page and the waiting list cover the same area as the profile, and ShowPage switches
 * between the three. No player is known during Build, so the contents follow once userData is set.
 */
using System.Numerics;

namespace Vellicor.Game;

public sealed partial class ShowUserInfo
{
    const float PortraitSize = 104f, MarkSize = 56f, RuneSize = 56f, Gap = 8f, SideButton = 200f;

    /// <summary>
    /// BuildStandings divides the width by 4 to match this length, so both numbers have to change
    /// together.
    /// </summary>
    readonly CurrentPvPInfo[] currentPvPInfo = new CurrentPvPInfo[4];
    /// <summary>
    /// The index is the value of eStageMode: BuildStages casts it to the mode, and GetSelectedStage
    /// casts it back.
    /// </summary>
    readonly SelectStage[] selectStage = new SelectStage[3];
    SceneObject profile = null!;    // bound by Build
    /// <summary>
    /// The x at which the badge and the guild mark begin, and the full width of maxClearStage
    /// before a side button takes some of it.
    /// </summary>
    float marksLeft, stageWidth;
    Sprite userPortrait = null!, flag = null!, userBadge = null!;
    Label userNickname = null!, userBattleRecord = null!, maxClearStage = null!;
    KitButton guildMark = null!, buttonBlock = null!, buttonRespect = null!, buttonRespectList = null!;
    PriceButton buttonTestMatch = null!;
    Panel ownButtons = null!, otherButtons = null!;
    ProgressBar buttonRespectProgress = null!;
    UserFacts facts = null!;
    ListPanel runes = null!, heroes = null!;

    /// <summary>As long as nobody is known.</summary>
    ListPanel waiting = null!;
    UserHeroPage characterInfo = null!;

    [Window(eMessageBoxType.ShowUserInfo, Pauses = true), Window(eMessageBoxType.ShowUserInfo2, Pauses = true)]
    static SceneObject Build() => Kit.Window<ShowUserInfo>("유저 정보", (window, body) =>
    {
        // Read before the first band is taken, so that NextY minus top at the end is the height of
        // the bands together.
        float top = body.NextY;
        window.profiles = new LatestRequest(window);
        window.profile = new SceneObject("profile", body.Object);
        window.BuildHead(body.TakeHeight(PortraitSize));
        window.BuildStages(body.TakeHeight(SelectStage.Size));
        window.BuildStandings(body.TakeHeight(CurrentPvPInfo.Height));
        window.facts = UserFacts.Build(window.profile, body.TakeHeight(168f));
        // High enough for two rows of heroes: 2 * (120 + 8) = 256.
        window.heroes = Kit.List(window.profile, body.TakeHeight(2f * (UserInfoCharacterItem.Height + Gap)),
            new Vector2(UserInfoCharacterItem.Width + 10f, UserInfoCharacterItem.Height + Gap), columns: 5, hasWell: false);
        window.runes = Kit.List(window.profile, body.TakeHeight(RuneSize + 3f * Gap), new Vector2(RuneSize + Gap, RuneSize + Gap), columns: 9);
        window.BuildButtons(body.TakeHeight(84f));
        var all = new Rect(24f, top, body.Width, body.NextY - top);
        window.characterInfo = UserHeroPage.Build(body.Object, all, window.CloseCharacterInfo);
        window.waiting = Kit.List(body.Object, all, Vector2.One, hasWell: false);
    }, WindowSize.Tall);

    /// <summary>
    /// The page has to be one of these three objects; any other would leave them all hidden.
    /// </summary>
    void ShowPage(SceneObject page)
    {
        foreach (SceneObject each in (ReadOnlySpan<SceneObject>)[profile, characterInfo.Object, waiting.Object])
            each.SetActive(each == page);
    }

    void BuildHead(Rect box)
    {
        var face = new Rect(box.X, box.Y, PortraitSize, PortraitSize);
        Kit.NineSlice(profile, face, "portrait frame");
        userPortrait = Kit.Picture(profile, face.Expand(-5f), new Atlas("UserPortraitIcon"), "");
        float left = face.Right + 14f;
        // Two marks of 56 and a gap of 8 take the last 120 of the width.
        marksLeft = box.Right - 2f * MarkSize - Gap;
        userNickname = Kit.Label(profile, new Rect(left, box.Y, box.Right - left, 40f), "", Theme.RowTitle with { Size = 24f });
        // Players choose their names, so markup in one is shown as plain text.
        userNickname.HasMarkup = false;
        // Ends before the marks because it reaches down to 66, while they begin at 44. The
        // nickname ends at 40 and can use the full width.
        userBattleRecord = Kit.Label(profile, new Rect(left, box.Y + 38f, marksLeft - left - Gap, 28f), "", Theme.Hint);
        flag = Kit.Icon(profile, new Rect(left, box.Y + 70f, 48f, 34f), new Atlas("Flag"), "");
        userBadge = Kit.Icon(profile, new Rect(marksLeft, box.Y + 44f, MarkSize, MarkSize), Util.GetAtlas(eAtlasType.UIIcon), "");
        // The text is made when the tooltip asks for it, as userData is still null during Build.
        userBadge.AddTooltip(() => $"{userData!.GetBadgeName()}\r\n[sub]{Locale.Text("시즌 PvP 최고 성적")}[/sub]");
        guildMark = Kit.SquareButton(profile, new Rect(marksLeft + MarkSize + Gap, box.Y + 44f, MarkSize, MarkSize), "", OnClick_GuildInfo);
        guildMark.Icon!.SetPicture(new Atlas("GuildMarkIcon"), "");
    }

    void BuildStages(Rect box)
    {
        Kit.NineSlice(profile, box, "well");
        for (int i = 0; i < selectStage.Length; i++)
            selectStage[i] = SelectStage.Build(profile, box.X + i * (SelectStage.Size + 4f), box.Y, (eStageMode)i, SetSelectStage);
        // Three buttons with a pitch of 60 and a space of 12 put the label 192 to the right of the
        // box's edge.
        float left = box.X + 3f * (SelectStage.Size + 4f) + 12f;
        var side = new Rect(box.Right - SideButton, box.Y, SideButton, box.Height);
        maxClearStage = Kit.Label(profile, new Rect(left, box.Y, box.Right - left - Gap, box.Height), "", Theme.Value);
        // Kept so that ShowButtons can work out the width from the same start each time.
        stageWidth = maxClearStage.Size.X;
        BuildRespect(side);
        // Lies in the same place as the respect button. ShowButtons never shows both: this one
        // needs the own profile, the other somebody else's.
        buttonRespectList = Kit.Button(profile, side, "경외심 표현 로그", OnClick_RespectLog);
    }

    /// <summary>Says what it brings, and fills up until it can be used again.</summary>
    void BuildRespect(Rect box)
    {
        const float icon = 22f, reward = 34f;
        buttonRespect = Kit.Button(profile, box, "경외심 표현하기", OnClick_RespectUser);
        // A click on the disabled button still reaches OnClick_RespectUser, which then explains
        // why nothing happens.
        buttonRespect.Button.IsClickableWhenDisabled = true;
        // Leaves room for the icon and the reward: of a width of 200, the caption gets 200 - 32 -
        // 22 - 34 = 112.
        buttonRespect.Caption!.Size = new(box.Width - 32f - icon - reward, box.Height - 20f);
        Kit.Icon(buttonRespect.Content, new Rect(box.Width - icon - reward - 12f, 14f, icon, icon), "honour");
        Kit.Label(buttonRespect.Content, new Rect(box.Width - reward - 10f, 10f, reward, 30f), $"+{RespectReward}", Theme.Price with { Size = 17f });
        buttonRespectProgress = Kit.ProgressBar(buttonRespect.Content, new Rect(12f, box.Height - 12f, box.Width - 24f, 6f));
    }

    void BuildStandings(Rect box)
    {
        // Four boxes have three gaps between them: a width of 424 gives (424 - 24) / 4 = 100 for
        // each.
        float width = (box.Width - 3f * Gap) / 4f;
        for (int i = 0; i < currentPvPInfo.Length; i++)
            currentPvPInfo[i] = CurrentPvPInfo.Build(profile, new Rect(box.X + i * (width + Gap), box.Y, width, box.Height));
    }

    /// <summary>The own profile can be changed; another player can be blocked or tried.</summary>
    void BuildButtons(Rect box)
    {
        float half = (box.Width - Gap) / 2f;
        // Measured from the panel's corner, not the profile's, because the buttons are children of
        // the two panels.
        Rect left = new(0f, 0f, half, box.Height), right = new(half + Gap, 0f, half, box.Height);
        ownButtons = Kit.Panel(profile, "own", box);
        Kit.Button(ownButtons.Object, left, "유저 아이콘 변경", OnClick_UserPortraitChange);
        Kit.Button(ownButtons.Object, right, "닉네임 설정", OnClick_UserNicknameChange);
        otherButtons = Kit.Panel(profile, "other", box);
        buttonBlock = Kit.Button(otherButtons.Object, left, "차단 하기", OnClick_Block);
        buttonTestMatch = Kit.PriceButton(otherButtons.Object, right, "연습 대전", eAssetType.Jewel, 0, OnClick_TestMatch);
    }
}
