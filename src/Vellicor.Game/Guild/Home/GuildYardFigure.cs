using System.Numerics;

namespace Vellicor.Game;

/// <summary>A member in the guild's yard: the hero that represents the member, with the member's name below. A touch opens the profile.</summary>
public sealed class GuildYardFigure : Component
{
    /// <summary>The size of the figure. In a battle, figures have the size 1.</summary>
    const float Scale = 0.55f;

    const float NameHeight = 18f, NamePadding = 8f, OnlineDotSize = 9f;

    MapFigure figure = null!;    // assigned by Build
    SceneObject eliteRing = null!, nameTag = null!;
    Sprite nameBackground = null!, onlineDot = null!;
    Label nicknameLabel = null!;
    GuildUserInfo member = new();

    /// <param name="figureParent">The parent of all figures. Figures further down are drawn in front of the others.</param>
    /// <param name="nameParent">The parent of all names. It is drawn in front of the figures, so that no figure covers a name.</param>
    /// <param name="position">The position of the feet in the yard.</param>
    public static GuildYardFigure Build(SceneObject figureParent, SceneObject nameParent, Vector2 position, bool looksLeft)
    {
        const float ringWidth = 64f, ringHeight = 18f;

        SceneObject root = Kit.Container(figureParent, "member", new Rect(position.X, position.Y, 0f, 0f));
        root.DrawOrder = (int)position.Y;
        GuildYardFigure memberFigure = root.AddComponent<GuildYardFigure>();
        memberFigure.eliteRing = Kit.NineSlice(root, new Rect(-ringWidth / 2f, -ringHeight / 2f, ringWidth, ringHeight), "ground ring").Object;
        memberFigure.figure = MapFigure.Build(root, default, "", Scale, looksLeft, memberFigure.OnClick_Figure);
        memberFigure.BuildNameTag(nameParent, position);
        memberFigure.ShowMember(newMember: null, showsEliteRing: false);
        return memberFigure;
    }

    void BuildNameTag(SceneObject nameParent, Vector2 position)
    {
        const float gapBelowFeet = 3f;
        nameTag = Kit.Container(nameParent, "name", new Rect(position.X, position.Y + gapBelowFeet, 0f, 0f));
        nameBackground = Kit.NineSlice(nameTag, new Rect(0f, 0f, 0f, NameHeight), "name plate");
        var nameStyle = Theme.Small with { Outline = 0f };
        nicknameLabel = Kit.Label(nameTag, new Rect(0f, 0f, 0f, NameHeight - 1f), "", nameStyle, fit: TextFit.Overflow);
        nicknameLabel.HasMarkup = false;    // players choose their names
        Color green = Color.FromHex("6FE07A");
        const float dotY = (NameHeight - OnlineDotSize) / 2f;
        onlineDot = Kit.NineSlice(nameTag, new Rect(0f, dotY, OnlineDotSize, OnlineDotSize), "round");
        onlineDot.Color = green;
    }

    /// <param name="newMember">The member, or null to hide the figure.</param>
    /// <param name="showsEliteRing">Whether the member stands in the ring of the elite squad.</param>
    public void ShowMember(GuildUserInfo? newMember, bool showsEliteRing)
    {
        Object.SetActive(newMember is not null);
        nameTag.SetActive(newMember is not null);
        if (newMember is null)
            return;

        member = newMember;
        eliteRing.SetActive(showsEliteRing);
        bool isPlayer = newMember.userNo == DataManager.GetUserNo();
        eUnitID unitID = isPlayer ? DataManager.Instance.userData.GetHeadHeroID() : newMember.representationHeroID;
        figure.ClipName = $"Unit/{unitID}/{UnitClip.Idle.Name}";
        figure.AnimationSpeed = GetAnimationSpeed(newMember.userNo);

        bool doesServerShowWhoIsOnline = !DataManager.IsMainServerFrom21;
        bool showsOnlineDot = doesServerShowWhoIsOnline && Util.IsOnline(newMember.lastSaveTime);
        ShowName(showsOnlineDot);
    }

    public void OnClick_Figure()
    {
        SoundManager.PlayButtonClick();
        if (ServerAddress.IsReachable(DataManager.URL))
            WindowManager.Instance.Show(null, eWindowType.PlayerProfile, member.userNo);
        else
            Toast.Show(eToastMessage.NeedToConnect);
    }

    /// <summary>The speed of a member's animation, from 0.6 to 1. Different speeds keep the crowd from moving in step.</summary>
    static float GetAnimationSpeed(int userNo)
    {
        const int speedCount = 5;
        const float minSpeed = 0.6f, speedDifference = 0.1f;
        return minSpeed + userNo % speedCount * speedDifference;
    }

    /// <summary>Shows the name in the middle below the figure, with a background that is as wide as the name and the dot before it.</summary>
    void ShowName(bool showsOnlineDot)
    {
        const float dotWidth = 13f;

        float textX = NamePadding + (showsOnlineDot ? dotWidth : 0f);
        nicknameLabel.Text = member.userNickName ?? "";
        nameBackground.Width = textX + nicknameLabel.TextSize.X + NamePadding;

        float left = -nameBackground.Width / 2f;
        nameBackground.Object.X = left;
        nicknameLabel.Object.X = left + textX;
        onlineDot.Object.X = left + NamePadding - 2f;
        onlineDot.Object.SetActive(showsOnlineDot);
    }
}
