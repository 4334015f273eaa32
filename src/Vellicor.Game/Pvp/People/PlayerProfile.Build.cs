using System.Numerics;

namespace Vellicor.Game;

public sealed partial class PlayerProfile
{
    const float PortraitSize = 104f;
    const float BadgeSize = 56f;
    const float RuneSize = 56f;
    const float Gap = 8f;
    const float RespectButtonWidth = 200f;

    readonly PvPStanding[] standings = new PvPStanding[4];
    readonly LadderButton[] ladderButtons = new LadderButton[3];

    /// <summary>Contains everything but the page of a hero.</summary>
    SceneObject profile = null!;    // assigned by Build

    Sprite portrait = null!;
    Label nicknameLabel = null!;
    Label battleRecordLabel = null!;
    Sprite flag = null!;
    Sprite badge = null!;
    KitButton guildButton = null!;

    /// <summary>
    /// The left edge of the badge for the player's best PvP season. If the player has no guild, the badge stands further to the right, in place of the guild's
    /// emblem.
    /// </summary>
    float badgeLeft;

    Label highestStageLabel = null!;

    /// <summary>The width of the label with the highest stage when no button stands beside it.</summary>
    float stageLabelWidthWithoutButton;

    KitButton respectButton = null!;
    ProgressBar respectProgressBar = null!;
    KitButton respectLogButton = null!;
    ProfileFacts factPanel = null!;
    ListPanel heroList = null!;
    ListPanel runeList = null!;

    /// <summary>The buttons of the player's own profile.</summary>
    Panel ownButtons = null!;

    /// <summary>The buttons of other players' profiles.</summary>
    Panel otherButtons = null!;

    KitButton blockButton = null!;
    PriceButton practiceMatchButton = null!;

    /// <summary>The page of a hero, which is shown in place of the profile.</summary>
    ProfileHeroPage heroPage = null!;

    /// <summary>An empty list that is shown in place of the profile while the player's data is being requested.</summary>
    ListPanel loadingPage = null!;

    [Window(eWindowType.PlayerProfile, PausesBattle = true), Window(eWindowType.NewPlayerProfile, PausesBattle = true)]
    static SceneObject Build() => Kit.Window<PlayerProfile>("유저 정보", (window, body) =>
    {
        float top = body.NextY;
        window.profileRequest = new LatestRequest(window);
        window.profile = new SceneObject("profile", body.Object);
        window.BuildHead(body.ReserveBox(PortraitSize));
        window.BuildStages(body.ReserveBox(LadderButton.Size));
        window.BuildStandings(body.ReserveBox(PvPStanding.Height));
        window.factPanel = ProfileFacts.Build(window.profile, body.ReserveBox(168f));
        var heroPitch = new Vector2(ProfileHeroButton.Width + 10f, ProfileHeroButton.Height + Gap);
        window.heroList = Kit.List(window.profile, body.ReserveBox(2f * heroPitch.Y), heroPitch, columns: 5, hasBackground: false);
        window.runeList = Kit.List(window.profile, body.ReserveBox(RuneSize + 3f * Gap), new Vector2(RuneSize + Gap, RuneSize + Gap), columns: 9);
        window.BuildButtons(body.ReserveBox(84f));
        var wholeBody = new Rect(24f, top, body.Width, body.NextY - top);
        window.heroPage = ProfileHeroPage.Build(body.Object, wholeBody, window.CloseHeroPage);
        window.loadingPage = Kit.List(body.Object, wholeBody, Vector2.One, hasBackground: false);
    }, WindowSize.Tall);

    /// <summary>Shows the profile, the page of a hero or the loading page, and hides the other two.</summary>
    void ShowPage(SceneObject page)
    {
        profile.SetActive(page == profile);
        heroPage.Object.SetActive(page == heroPage.Object);
        loadingPage.Object.SetActive(page == loadingPage.Object);
    }

    /// <summary>Builds the portrait with name, battle record, country, badge and guild beside it.</summary>
    void BuildHead(Rect box)
    {
        const float frameWidth = 5f, gapAfterPortrait = 14f;
        var portraitFrame = new Rect(box.X, box.Y, PortraitSize, PortraitSize);
        Kit.NineSlice(profile, portraitFrame, "portrait frame");
        portrait = Kit.Picture(profile, portraitFrame.Expand(-frameWidth), new Atlas("UserPortraitIcon"), "");

        badgeLeft = box.Right - 2f * BadgeSize - Gap;
        float textLeft = portraitFrame.Right + gapAfterPortrait;
        BuildNameAndRecord(box with { X = textLeft, Width = box.Right - textLeft });
        BuildBadgeAndGuild(box.Y + 44f);
    }

    /// <summary>Builds the nickname, with the battle record and the country's flag below.</summary>
    void BuildNameAndRecord(Rect box)
    {
        var nameBox = box with { Height = 40f };
        var recordBox = new Rect(box.X, box.Y + 38f, badgeLeft - box.X - Gap, 28f);
        var flagBox = new Rect(box.X, box.Y + 70f, 48f, 34f);
        nicknameLabel = Kit.Label(profile, nameBox, "", Theme.RowTitle with { Size = 24f });
        nicknameLabel.HasMarkup = false;
        battleRecordLabel = Kit.Label(profile, recordBox, "", Theme.Hint);
        flag = Kit.Icon(profile, flagBox, new Atlas("Flag"), "");
    }

    void BuildBadgeAndGuild(float y)
    {
        var badgeBox = new Rect(badgeLeft, y, BadgeSize, BadgeSize);
        badge = Kit.Icon(profile, badgeBox, Util.GetAtlas(eAtlasType.UIIcon), "");
        badge.AddTooltip(() => $"{userData!.GetBadgeName()}\r\n[sub]{Locale.Text("시즌 PvP 최고 성적")}[/sub]");

        Rect guildBox = badgeBox with { X = badgeBox.Right + Gap };
        guildButton = Kit.SquareButton(profile, guildBox, "", OnClick_GuildInfo);
        guildButton.Icon!.SetPicture(new Atlas("GuildMarkIcon"), "");
    }

    /// <summary>
    /// Builds the buttons that select a stage ladder, the highest stage that the player has cleared there, and the button that shows respect to the player. In
    /// the player's own profile, a button for the list of those who have shown respect takes its position.
    /// </summary>
    void BuildStages(Rect box)
    {
        Kit.NineSlice(profile, box, "well");
        const float selectorPitch = LadderButton.Size + 4f;
        for (int i = 0; i < ladderButtons.Length; i++)
            ladderButtons[i] = LadderButton.Build(profile, box.X + i * selectorPitch, box.Y, (eStageMode)i, SelectLadder);

        float left = box.X + ladderButtons.Length * selectorPitch + 12f;
        highestStageLabel = Kit.Label(profile, new Rect(left, box.Y, box.Right - left - Gap, box.Height), "", Theme.Value);
        stageLabelWidthWithoutButton = highestStageLabel.Size.X;

        // The button that shows respect and the button that opens the list of shown respect have the same position, because each profile shows only one of
        // them.
        var buttonBox = new Rect(box.Right - RespectButtonWidth, box.Y, RespectButtonWidth, box.Height);
        BuildRespectButtonForOtherProfiles(buttonBox);
        BuildRespectLogButtonForOwnProfile(buttonBox);
    }

    void BuildRespectLogButtonForOwnProfile(Rect box) => respectLogButton = Kit.Button(profile, box, "경외심 표현 로그", OnClick_RespectLog);

    /// <summary>
    /// Builds the button that shows respect to another player. It names the reward for that. Its progress bar fills until the player can use it again.
    /// </summary>
    void BuildRespectButtonForOtherProfiles(Rect box)
    {
        respectButton = Kit.Button(profile, box, "경외심 표현하기", OnClick_RespectUser);
        respectButton.IsClickableWhenDisabled = true;

        var captionSize = new Vector2(box.Width - 88f, box.Height - 20f);
        var honourIconBox = new Rect(box.Width - 68f, 14f, 22f, 22f);
        var rewardBox = new Rect(box.Width - 44f, 10f, 34f, 30f);
        var progressBox = new Rect(12f, box.Height - 12f, box.Width - 24f, 6f);
        respectButton.Caption!.Size = captionSize;
        Kit.Icon(respectButton.Face, honourIconBox, "honour");
        Kit.Label(respectButton.Face, rewardBox, $"+{RespectReward}", Theme.Price with { Size = 17f });
        respectProgressBar = Kit.ProgressBar(respectButton.Face, progressBox);
    }

    void BuildStandings(Rect box)
    {
        int gapCount = standings.Length - 1;
        float width = (box.Width - gapCount * Gap) / standings.Length;
        for (int i = 0; i < standings.Length; i++)
            standings[i] = PvPStanding.Build(profile, new Rect(box.X + i * (width + Gap), box.Y, width, box.Height));
    }

    /// <summary>
    /// Builds the buttons at the lower edge. In the own profile they change portrait and name; in others they block the player and start a practice match.
    /// </summary>
    void BuildButtons(Rect box)
    {
        float buttonWidth = (box.Width - Gap) / 2f;
        var left = new Rect(0f, 0f, buttonWidth, box.Height);
        var right = new Rect(buttonWidth + Gap, 0f, buttonWidth, box.Height);
        ownButtons = Kit.Panel(profile, "own", box);
        Kit.Button(ownButtons.Object, left, "유저 아이콘 변경", OnClick_UserPortraitChange);
        Kit.Button(ownButtons.Object, right, "닉네임 설정", OnClick_UserNicknameChange);
        otherButtons = Kit.Panel(profile, "other", box);
        blockButton = Kit.Button(otherButtons.Object, left, "차단하기", OnClick_Block);
        practiceMatchButton = Kit.PriceButton(otherButtons.Object, right, "연습 대전", eAssetType.Jewel, price: 0, OnClick_PracticeMatch);
    }
}
