using System.Numerics;

namespace Vellicor.Game;

/// <summary>A member in the guild's yard: the hero that represents the member, with the member's name below. A touch opens the profile.</summary>
public sealed class WorldMapHero : Component
{
    /// <summary>The size of the figure in comparison with a battle.</summary>
    const float Scale = 0.55f;

    /// <summary>
    /// Main servers are divided into five groups by their numbers. Up to this group, a dot beside a member's name shows whether the member is online.
    /// </summary>
    const int LastServerGroupWithOnlineDots = 4;

    const float NameHeight = 18f, NamePadding = 8f, OnlineDotSize = 9f;

    MapFigure figure = null!;    // assigned by Build
    SceneObject eliteRing = null!, nameTag = null!;
    Sprite nameBackground = null!, onlineDot = null!;
    Label nickname = null!;
    GuildUserInfo userInfo = new();

    /// <param name="figures">Parent of all figures. Those further down are drawn in front of the others.</param>
    /// <param name="names">Parent of all names. It lies over the figures, so that they cover no name.</param>
    /// <param name="position">Where the feet are.</param>
    public static WorldMapHero Build(SceneObject figures, SceneObject names, Vector2 position, bool looksLeft)
    {
        const float ringWidth = 64f, ringHeight = 18f;

        SceneObject root = Kit.Container(figures, "member", new Rect(position.X, position.Y, 0f, 0f));
        root.DrawOrder = (int)position.Y;
        WorldMapHero hero = root.AddComponent<WorldMapHero>();
        hero.eliteRing = Kit.NineSlice(root, new Rect(-ringWidth / 2f, -ringHeight / 2f, ringWidth, ringHeight), "ground ring").Object;
        hero.figure = MapFigure.Build(root, default, "", Scale, looksLeft, hero.OnClick_UserInfo);
        hero.BuildNameTag(names, position);
        hero.SetUserInfo(userInfo: null, showRing: false);
        return hero;
    }

    void BuildNameTag(SceneObject names, Vector2 position)
    {
        nameTag = Kit.Container(names, "name", new Rect(position.X, position.Y + 3f, 0f, 0f));
        nameBackground = Kit.NineSlice(nameTag, new Rect(0f, 0f, 0f, NameHeight), "name plate");
        var nameStyle = Theme.Small with { Outline = 0f };
        nickname = Kit.Label(nameTag, new Rect(0f, 0f, 0f, NameHeight - 1f), "", nameStyle, fit: TextFit.Overflow);
        nickname.HasMarkup = false;    // players choose their names
        Color green = Color.FromHex("6FE07A");
        const float dotY = (NameHeight - OnlineDotSize) / 2f;
        onlineDot = Kit.NineSlice(nameTag, new Rect(0f, dotY, OnlineDotSize, OnlineDotSize), "round");
        onlineDot.Color = green;
    }

    /// <param name="userInfo">The member, or null to hide the figure.</param>
    /// <param name="showRing">Whether the member stands in the ring of the elite squad.</param>
    public void SetUserInfo(GuildUserInfo? userInfo, bool showRing)
    {
        Object.SetActive(userInfo is not null);
        nameTag.SetActive(userInfo is not null);
        if (userInfo is null)
            return;

        this.userInfo = userInfo;
        eliteRing.SetActive(showRing);
        bool isPlayer = userInfo.userNo == DataManager.GetUserNo();
        eUnitID unitID = isPlayer ? DataManager.Instance.userData.GetHeadHeroID() : userInfo.representationHeroID;
        figure.ClipName = $"Unit/{unitID}/{UnitClip.Idle.Name}";
        figure.AnimationSpeed = GetAnimationSpeed(userInfo.userNo);

        bool showsOnlineDot = DataManager.GetServerGroup() <= LastServerGroupWithOnlineDots && Util.IsOnline(userInfo.lastSaveTime);
        ShowName(showsOnlineDot);
    }

    public void OnClick_UserInfo()
    {
        SoundManager.PlayButtonClick();
        if (ServerAddress.IsReachable(DataManager.URL))
            WindowManager.Instance.Show(null, eWindowType.ShowUserInfo, userInfo.userNo);
        else
            Toast.Show(eToastMessage.NeedToConnect);
    }

    /// <summary>The speed of a member's animation, from 0.6 to 1. Different speeds keep the crowd from moving in step.</summary>
    static float GetAnimationSpeed(int userNo) => 0.6f + userNo % 5 * 0.1f;

    /// <summary>Shows the name in the middle below the figure, with a background that is as wide as the name and the dot before it.</summary>
    void ShowName(bool isOnline)
    {
        const float dotWidth = 13f;

        float textX = NamePadding + (isOnline ? dotWidth : 0f);
        nickname.Text = userInfo.userNickName ?? "";
        nameBackground.Width = textX + nickname.TextSize.X + NamePadding;

        float left = -nameBackground.Width / 2f;
        nameBackground.Object.X = left;
        nickname.Object.X = left + textX;
        onlineDot.Object.X = left + NamePadding - 2f;
        onlineDot.Object.SetActive(isOnline);
    }
}
