using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// The screen that replaces the main screen during a raid. It shows the boss's health, the heroes' portraits and the leader's skills. With a drag anywhere
/// else, the player leads the party.
/// </summary>
public sealed partial class RaidUI : SingletonComponent<RaidUI>
{
    /// <summary>The distance of buttons and portraits from the left and right edge of the screen.</summary>
    const float SideMargin = 12f;

    const float SkillSize = 64f, SkillPitch = 72f, SkillsTop = 1062f;
    const float PortraitSize = 96f, PortraitPitch = 104f, PortraitsTop = 1146f;

    /// <summary>The height of the gradient above the skills.</summary>
    const float FadeHeight = 40f;

    readonly List<RaidHeroPortrait> heroPortraits = [];

    /// <summary>The buttons of the leader's skills.</summary>
    readonly List<SkillButton> skillButtons = [];

    /// <summary>The pooled objects of the skill buttons. They go back to the pool when another hero leads the party.</summary>
    readonly List<PoolingObjectInfo> pooledSkillButtons = [];

    // Assigned by Build.
    ScrollPanel portraitPanel = null!;
    SceneObject skillContainer = null!;
    Label titleLabel = null!;
    ProgressBar bossHealthBar = null!;
    KitButton steersAllButton = null!;
    RaidSteering steering = null!;

    /// <summary>The hero whose skills are shown, which is the party's leader.</summary>
    Unit? selectedUnit;

    static SceneObject Build()
    {
        var root = new SceneObject(nameof(RaidUI), CanvasLayer.Get(eCanvasLayer.Main)) { DrawOrder = 2 };
        RaidUI screen = root.AddComponent<RaidUI>();
        screen.steering = RaidSteering.Build(root);
        screen.BuildHeader(root);
        screen.BuildSkills(root);
        screen.BuildPortraits(root);
        RaidGround.Build();
        root.SetActive(false);
        return root;
    }

    void BuildHeader(SceneObject root)
    {
        var headerBox = new Rect(110f, 72f, 500f, 84f);
        var titleBox = new Rect(130f, 76f, 460f, 34f);
        var healthBox = new Rect(134f, 112f, 452f, 32f);
        var exitBox = new Rect(Canvas.Width - 68f, 80f, 56f, 56f);
        Kit.NineSlice(root, headerBox, "stage label");
        titleLabel = Kit.Label(root, titleBox, "", Theme.StageLabel with { Size = 22f }, TextAlign.Centre);
        bossHealthBar = Kit.ProgressBar(root, healthBox);
        Kit.SquareButton(root, exitBox, "close", OnClick_Exit);
    }

    void BuildSkills(SceneObject root)
    {
        BuildDarkBackground(root);
        steersAllButton = Kit.Button(root, new Rect(SideMargin, SkillsTop, 132f, SkillSize), "모두", OnClick_Control);
        var origin = new Rect(0f, SkillsTop, 0f, 0f);
        skillContainer = Kit.Container(root, "skills", origin);
    }

    /// <summary>Darkens the lower part of the arena, where the skills and the portraits are.</summary>
    static void BuildDarkBackground(SceneObject root)
    {
        const float fadeTop = SkillsTop - FadeHeight;
        var gradientBox = new Rect(0f, fadeTop, Canvas.Width, PortraitsTop - fadeTop);
        var darkBox = new Rect(0f, PortraitsTop, Canvas.Width, Canvas.Height - PortraitsTop);
        Kit.Picture(root, gradientBox, Kit.Atlas, "fade down").Color = Theme.AlmostBlack;
        Kit.Picture(root, darkBox, Kit.Atlas, "white").Color = Theme.AlmostBlack;
    }

    void BuildPortraits(SceneObject root)
    {
        Panel view = Kit.Panel(root, "heroes", new Rect(SideMargin, PortraitsTop, Canvas.Width - 2f * SideMargin, PortraitSize + 24f));
        view.ClipsContent = true;
        portraitPanel = view.Object.AddComponent<ScrollPanel>();
        portraitPanel.IsHorizontal = true;
        FadingEnd.Build(portraitPanel, Theme.AlmostBlack);
    }

    /// <summary>Called at the start of a raid, when all units stand in the arena.</summary>
    public void Open()
    {
        ShowUsualScreen(show: false);
        Object.SetActive(true);
        steersAllButton.IsChosen = Raid.Instance.raidControlType == eRaidControlType.All;
        titleLabel.Text = $"{Raid.Instance.GetDungeon().GetName()} {Phrase.ShortLevel(Raid.Instance.level)}";
        const float fullHealth = 1f;
        ShowBossHealth(fullHealth);
        ShowPortraits();
        Select(UnitManager.Instance.GetRaidLeader());
    }

    void ShowPortraits()
    {
        heroPortraits.Clear();
        Util.DestroyChildren(portraitPanel.Object);
        float x = 0f;
        foreach (Unit unit in UnitManager.Instance.GetAllyList())
        {
            heroPortraits.Add(RaidHeroPortrait.Build(portraitPanel.Object, x, PortraitSize, unit, SetLeader));
            x += PortraitPitch;
        }
        const float gap = PortraitPitch - PortraitSize;
        portraitPanel.ContentLength = x - gap;
        portraitPanel.ResetView();
    }

    public void Close()
    {
        ClearSkills();
        selectedUnit = null;
        Object.SetActive(false);
        ShowUsualScreen(show: true);
    }

    public void BattleUpdate()
    {
        foreach (SkillButton skill in skillButtons)
            skill.BattleUpdate();
    }

    /// <param name="ratio">The boss's health, from 0 to 1.</param>
    public void ShowBossHealth(float ratio)
    {
        bossHealthBar.Value = ratio;
        bossHealthBar.Text = Phrase.Percent((int)MathF.Ceiling(ratio * 100f));
    }

    public void SetDead(Unit unit) => heroPortraits.Find(portrait => portrait.Unit == unit)?.SetDead();

    public void StopSteering() => steering.Stop();

    /// <summary>Highlights the portrait of the party's leader and shows his skills.</summary>
    /// <param name="unit">The leader. Null if no hero is left, which changes nothing.</param>
    public void Select(Unit? unit)
    {
        if (unit is null || unit == selectedUnit || !Object.ActiveSelf)
            return;
        selectedUnit = unit;
        foreach (RaidHeroPortrait portrait in heroPortraits)
            portrait.ShowLeaderMarker(portrait.Unit == unit);
        ShowSkills(unit.hero);
    }

    /// <summary>Makes a hero the party's leader. Called when the player has touched the hero's portrait.</summary>
    void SetLeader(Unit unit)
    {
        SoundManager.PlayButtonClick();
        UnitManager.Instance.SetRaidLeader(unit);
        Select(unit);
    }

    /// <summary>Shows a button for each skill that the hero can learn. Skills that the hero hasn't learned yet can't be used.</summary>
    void ShowSkills(Hero? hero)
    {
        ClearSkills();
        if (hero is null)
            return;

        List<SkillData> allSkills = hero.GetAllSkills();
        List<SkillData> learnedSkills = hero.GetSkillList();
        float widthOfAllSkills = (allSkills.Count - 1) * SkillPitch + SkillSize;
        float x = Canvas.Width - SideMargin - widthOfAllSkills;
        foreach (SkillData skill in allSkills)
        {
            PoolingObjectInfo pooledButton = PoolingManager.Instance.TakeFromPool(eGamePrefabType.UI, nameof(SkillButton));
            pooledButton.SetParent(skillContainer);
            pooledButton.Object.X = x;
            x += SkillPitch;

            SkillData? learnedSkill = learnedSkills.Find(learned => learned.skillID == skill.skillID);
            SkillButton button = pooledButton.Object.GetRequiredComponent<SkillButton>();
            button.ShowSkill(learnedSkill ?? skill, hero, isLearned: learnedSkill is not null);
            pooledSkillButtons.Add(pooledButton);
            skillButtons.Add(button);
        }
    }

    void ClearSkills()
    {
        foreach (SkillButton button in skillButtons)
            button.StopListeningToSkill();
        skillButtons.Clear();
        foreach (PoolingObjectInfo pooledButton in pooledSkillButtons)
            PoolingManager.Instance.ReturnToPool(pooledButton);
        pooledSkillButtons.Clear();
    }

    /// <summary>Switches between steering the whole party and steering only its leader.</summary>
    void OnClick_Control()
    {
        SoundManager.PlayButtonClick();
        steersAllButton.IsChosen = !steersAllButton.IsChosen;
        Raid.Instance.raidControlType = steersAllButton.IsChosen ? eRaidControlType.All : eRaidControlType.Single;
    }

    void OnClick_Exit()
    {
        SoundManager.PlayButtonClick();
        GameManager.Instance.AskToLeave();
    }

    /// <summary>Called when the player presses the back key. During a raid, asks whether the player wants to leave it.</summary>
    [BackKey(eBackKeyOrder.Raid)]
    static bool LeaveByBackKey() => BackKeyAttribute.CloseIfOpen(Raid.Instance.IsRaidRunning(), GameManager.Instance.AskToLeave);

    /// <summary>
    /// Shows or hides the main screen, which the raid's screen replaces. The main screen is scaled to nothing and not deactivated, because its routines have to
    /// go on during the raid.
    /// </summary>
    static void ShowUsualScreen(bool show)
    {
        const float hiddenButRunningScale = 0f;

        HideArrowOfPreviousScreen();
        SceneObject[] parts =
        [
            UIManager.Instance.Object,
            MainMenu.Instance.Object,
            AssetUI.Instance.Object,
            BattleHints.Instance.Object,
            TipMessageManager.Instance.Object,
        ];
        foreach (SceneObject part in parts)
            part.LocalScale = new Vector3(show ? 1f : hiddenButRunningScale);
    }

    static void HideArrowOfPreviousScreen() => SelectArrow.Instance.Hide();
}
