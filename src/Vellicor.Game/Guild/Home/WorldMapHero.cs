using System.Numerics;

namespace Vellicor.Game;

/// <summary>A member, seen as one hero, with the member's name below. A touch opens the profile.</summary>
public sealed class WorldMapHero : Component
{
    const float Scale = 0.55f, TagHeight = 18f;

    MapFigure figure = null!;    // bound by Build
    Sprite tag = null!, online = null!;
    Label nickname = null!;
    SceneObject name = null!, ring = null!;
    GuildUserInfo userInfo = new();

    /// <param name="names">Lies over the whole crowd, so that each name can be read.</param>
    public static WorldMapHero Build(SceneObject crowd, SceneObject names, Vector2 place, bool looksLeft)
    {
        const float ringWidth = 64f, ringHeight = 18f, dot = 9f;
        SceneObject root = Kit.Container(crowd, "member", new Rect(place.X, place.Y, 0f, 0f));
        root.DrawOrder = (int)place.Y;    // who stands nearer covers the others
        WorldMapHero hero = root.AddComponent<WorldMapHero>();
        hero.ring = Kit.NineSlice(root, new Rect(-ringWidth / 2f, -ringHeight / 2f, ringWidth, ringHeight), "ground ring").Object;
        hero.figure = MapFigure.Build(root, default, "", Scale, looksLeft, hero.OnClick_UserInfo);
        hero.name = Kit.Container(names, "name", new Rect(place.X, place.Y + 3f, 0f, 0f));
        hero.tag = Kit.NineSlice(hero.name, new Rect(0f, 0f, 0f, TagHeight), "name plate");
        hero.nickname = Kit.Label(hero.name, new Rect(0f, 0f, 0f, TagHeight - 1f), "", Theme.Small with { Outline = 0f }, fit: TextFit.Overflow);
        hero.nickname.HasMarkup = false;
        hero.online = Kit.NineSlice(hero.name, new Rect(0f, (TagHeight - dot) / 2f, dot, dot), "round");
        hero.online.Color = Color.FromHex("6FE07A");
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
        figure.AnimationSpeed = 0.6f + userInfo.userNo % 5 * 0.1f;
        ring.SetActive(showRing);
        eUnitID unitID = userInfo.userNo == DataManager.GetUserNo() ? DataManager.Instance.userData.GetHeadHeroID() : userInfo.representationHeroID;
        figure.ClipName = $"Unit/{unitID}/{UnitClip.Idle.Name}";
        ShowName(isOnline: DataManager.GetServerGroup() <= 4 && Util.IsOnline(userInfo.lastSaveTime));
    }

    public void OnClick_UserInfo()
    {
        SoundManager.PlayButtonClick();
        if (ServerAddress.IsReachable(DataManager.URL))
            MessageBoxManager.Instance.Show(null, eMessageBoxType.ShowUserInfo, userInfo.userNo);
        else
            Toast.Show(eToastMessage.NeedToConnect);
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
