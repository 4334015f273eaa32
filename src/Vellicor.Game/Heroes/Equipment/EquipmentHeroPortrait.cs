namespace Vellicor.Game;

/// <summary>A hero in the equipment window's list. It shows in which team the hero is, and has a red dot while the hero's gear can be better.</summary>
public sealed class EquipmentHeroPortrait : Component
{
    /// <summary>Width and height of a portrait. Nine portraits, a whole party, fit side by side into the list.</summary>
    public const float Size = 68f;

    KitButton frame = null!;    // assigned by Build
    HeroIcon heroIcon = null!;

    /// <summary>The check mark of heroes that are in the party or in the islands' team.</summary>
    Sprite teamCheckMark = null!;

    Sprite jobIcon = null!;

    /// <summary>The icon that covers the portrait while the hero can't be changed. It shows an island.</summary>
    Sprite unavailableIcon = null!;

    public Hero? Hero { get; private set; }

    /// <summary>Whether the hero's gear can't be changed now, because the hero takes part in the islands' season.</summary>
    public bool IsUnavailable => Hero?.IsBoundToIsland == true;

    public bool IsSelected { set => frame.IsChosen = value; }

    /// <param name="hero">Null hides the portrait.</param>
    public void Init(Hero? hero)
    {
        Hero = hero;
        Object.SetActive(hero is not null);
        if (hero is null)
            return;
        heroIcon.Init(hero);
        jobIcon.SpriteName = Util.GetJobIcon(hero.GetJob());
        UpdateTeamIcons();
    }

    /// <summary>Called when the hero's team may have changed.</summary>
    public void UpdateTeamIcons()
    {
        if (Hero is null)
            return;
        bool isUnavailable = IsUnavailable;
        unavailableIcon.Object.SetActive(isUnavailable);
        heroIcon.Icon.IsGrey = isUnavailable;
        SceneObject jobBadge = jobIcon.Object.Parent!;
        jobBadge.SetActive(!isUnavailable);

        bool isInIslandTeam = Hero.islandPosition != eUnitPosition.None;
        bool isInParty = Hero.GetUnitPosition(Formation.InUse) != eUnitPosition.None;
        teamCheckMark.Object.SetActive((isInParty || isInIslandTeam) && !isUnavailable);
        teamCheckMark.Color = isInIslandTeam ? Theme.OnIsland : Color.White;
    }

    internal static EquipmentHeroPortrait Build(SceneObject list, float x)
    {
        const float margin = 4f, frameWidth = 3f, badgePosition = 40f;
        var unavailableBox = new Rect(18f, 18f, 32f, 32f);
        var teamCheckMarkBox = new Rect(4f, 42f, 22f, 22f);

        KitButton frame = KitButton.Build(list, new Rect(x + margin, margin, Size, Size), "row", onClicked: null);
        EquipmentHeroPortrait portrait = frame.Object.AddComponent<EquipmentHeroPortrait>();
        portrait.frame = frame;
        frame.Clicked = portrait.OnClick_Hero;
        portrait.heroIcon = Kit.Hero(frame.Face, frameWidth, frameWidth, Size - 2f * frameWidth);
        portrait.heroIcon.MarkWhile(() => !frame.IsChosen && portrait.Hero?.IsGearDue == true);

        portrait.unavailableIcon = Kit.Icon(frame.Face, unavailableBox, "island");
        portrait.teamCheckMark = Kit.Icon(frame.Face, teamCheckMarkBox, "check");
        portrait.jobIcon = JobBadge.Build(frame.Face, badgePosition, badgePosition, () => portrait.Hero!);
        return portrait;
    }

    void OnClick_Hero()
    {
        SoundManager.PlayButtonClick();
        if (Hero!.RequireNotBoundToIsland())
            HeroEquipmentUI.Instance.SetHero(Hero!);
    }
}
