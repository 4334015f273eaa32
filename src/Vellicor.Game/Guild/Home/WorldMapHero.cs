using System.Numerics;

namespace Vellicor.Game;

/// <summary>A member, seen as one hero, with the member's name below. A touch opens the profile; players can choose another hero for themselves.</summary>
public sealed class WorldMapHero : Component, iMessageBox
{
    const float Scale = 0.55f, TagHeight = 18f;

    MapFigure figure = null!;    // bound by Build
    Sprite tag = null!, online = null!;
    Label nickname = null!;
    SceneObject name = null!, ring = null!;
    KitButton change = null!;
    GuildUserInfo userInfo = new();
    bool isHome;

    /// <param name="names">Lies over the whole crowd, so that each name can be read.</param>
    public static WorldMapHero Build(SceneObject crowd, SceneObject names, Vector2 place, bool looksLeft, bool isHome)
    {
        const float ringWidth = 64f, ringHeight = 18f, dot = 9f, changeSize = 34f;
        SceneObject root = Kit.Place(crowd, "member", new Rect(place.X, place.Y, 0f, 0f));
        root.Order = (int)place.Y;    // who stands nearer covers the others
        WorldMapHero hero = root.Add<WorldMapHero>();
        hero.isHome = isHome;
        hero.ring = Kit.Plate(root, new Rect(-ringWidth / 2f, -ringHeight / 2f, ringWidth, ringHeight), "ground ring").Object;
        hero.figure = MapFigure.Build(root, default, "", Scale, looksLeft, hero.OnClick_UserInfo);
        hero.name = Kit.Place(names, "name", new Rect(place.X, place.Y + 3f, 0f, 0f));
        hero.tag = Kit.Plate(hero.name, new Rect(0f, 0f, 0f, TagHeight), "name plate");
        hero.nickname = Kit.Raw(hero.name, new Rect(0f, 0f, 0f, TagHeight - 1f), "", Look.Small with { Outline = 0f }, fit: TextFit.Free);
        hero.nickname.HasMarkup = false;
        hero.online = Kit.Plate(hero.name, new Rect(0f, (TagHeight - dot) / 2f, dot, dot), "round");
        hero.online.Color = Color.Hex("6FE07A");
        hero.change = Kit.SquareButton(root, new Rect(26f, -58f, changeSize, changeSize), "refresh", hero.OnClick_Change);
        hero.SetUserInfo(null, showRing: false);
        return hero;
    }

    /// <param name="userInfo">Null leaves the place empty.</param>
    public void SetUserInfo(GuildUserInfo? userInfo, bool showRing)
    {
        Object.SetActive(userInfo is not null);
        name.SetActive(userInfo is not null);
        if (userInfo is null)
            return;
        this.userInfo = userInfo;
        bool isOwn = userInfo.userNo == DataManager.GetUserNo();
        figure.Pace = 0.6f + userInfo.userNo % 5 * 0.1f;
        ring.SetActive(showRing);
        change.Object.SetActive(isOwn && isHome);
        UpdateCharacter(isOwn ? DataManager.Instance.userData.GetHeadHeroID() : userInfo.representationHeroID);
        ShowName(isOnline: !(isOwn && isHome) && DataManager.GetServerGroup() <= 4 && Util.IsOnline(userInfo.lastSaveTime));
    }

    public void UpdateCharacter(eUnitID unitID)
    {
        userInfo.representationHeroID = unitID;
        figure.Clip = $"Unit/{unitID}/{UnitClip.Idle.Name}";
    }

    public void OnClick_UserInfo()
    {
        SoundManager.PlayButtonClick();
        if (ServerAddress.IsReachable(DataManager.URL))
            MessageBoxManager.Instance.Show(this, eMessageBoxType.ShowUserInfo, userInfo.userNo);
        else
            Toast.Tell(eToastMessage.NeedToConnect);
    }

    public void OnClick_Change()
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, eMessageBoxType.ChangeRepresentationHero);
    }

    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window)
    {
        if (messageBoxType == eMessageBoxType.ChangeRepresentationHero && result == eMessageBoxResult.Confirm)
            UpdateCharacter(DataManager.Instance.userData.GetHeadHeroID());
    }

    /// <summary>The plate is as wide as the name; the green dot stands before it.</summary>
    void ShowName(bool isOnline)
    {
        const float padding = 8f, dotWidth = 13f;
        float before = padding + (isOnline ? dotWidth : 0f);
        nickname.Text = userInfo.userNickName ?? "";
        tag.Width = before + nickname.TextSize.X + padding;
        tag.Object.X = -tag.Width / 2f;
        nickname.Object.X = tag.Object.X + before;
        online.Object.X = tag.Object.X + padding - 2f;
        online.Object.SetActive(isOnline);
    }
}
