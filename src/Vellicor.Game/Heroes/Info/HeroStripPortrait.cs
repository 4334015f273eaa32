namespace Vellicor.Game;

/// <summary>A portrait in the strip of all owned heroes. A click opens the hero's page.</summary>
public sealed class HeroStripPortrait : Component
{
    public const float Size = 80f;

    SceneObject selectionFrame = null!;    // assigned by Build
    HeroIcon heroIcon = null!;

    /// <summary>The flag of heroes that are in the party or in the islands' team.</summary>
    Sprite teamFlag = null!;

    Sprite jobIcon = null!;

    public Hero hero { get; private set; } = null!;

    internal static HeroStripPortrait Build(SceneObject strip, Hero hero)
    {
        var wholeBox = new Rect(0f, 0f, Size, Size);
        var teamFlagBox = new Rect(4f, 4f, 26f, 26f);
        var jobIconBox = new Rect(49f, 49f, 26f, 26f);
        const float frameInset = 3f;
        Panel panel = Kit.Panel(strip, "hero", wholeBox);
        panel.CanBeCulled = true;
        HeroStripPortrait portrait = panel.Object.AddComponent<HeroStripPortrait>();
        panel.Object.AddComponent<Button>().Clicked = portrait.OnClick_Hero;
        portrait.hero = hero;
        portrait.heroIcon = Kit.Hero(panel.Object, 0f, 0f, Size);
        portrait.heroIcon.Init(hero);
        portrait.heroIcon.MarkWhile(() => !portrait.selectionFrame.ActiveSelf && hero.IsGrowthDue);

        portrait.teamFlag = Kit.Icon(panel.Object, teamFlagBox, "flag");
        portrait.jobIcon = Kit.Icon(panel.Object, jobIconBox, Util.GetAtlas(eAtlasType.UIIcon), Util.GetJobIcon(hero.GetJob()));
        portrait.jobIcon.AddTooltip(hero.GetJobName);
        portrait.selectionFrame = Kit.NineSlice(panel.Object, wholeBox.Expand(-frameInset), "cell chosen").Object;
        portrait.ShowTeam();
        return portrait;
    }

    /// <summary>
    /// Shows a flag on heroes of the party and, in another colour, on those of the islands' team. A lock in place of the job means that the hero can't be
    /// changed now.
    /// </summary>
    void ShowTeam()
    {
        bool isInParty = hero.GetUnitPosition(Formation.InUse) != eUnitPosition.None;
        bool isInIslandTeam = hero.islandPosition != eUnitPosition.None;
        teamFlag.Object.SetActive(isInParty || isInIslandTeam);
        teamFlag.Color = isInIslandTeam ? Theme.OnIsland : Color.White;
        bool isLockedDuringSeason = hero.IsBoundToIsland;
        if (isLockedDuringSeason)
            ShowLockInsteadOfJob();
    }

    void ShowLockInsteadOfJob() => jobIcon.SetPicture(Kit.Icons, "lock");

    public void SetSelected(bool isSelected) => selectionFrame.SetActive(isSelected);

    void OnClick_Hero()
    {
        SoundManager.PlayButtonClick();
        if (hero.RequireNotBoundToIsland())
            HeroInfoUI.Instance.ShowHero(hero, scrollsToPortrait: false);
    }
}
