namespace Vellicor.Game;

/// <summary>
/// The skills of one hero below the battlefield: on the right a button for each skill, on the left the skills that the hero is casting or will cast next.
/// This is the hero that is selected in the hero tab. In a battle without this hero, the strongest of the player's fighting heroes is shown.
/// </summary>
public sealed class HeroSkillUI : SingletonComponent<HeroSkillUI>
{
    const float SkillSize = 64f;

    /// <summary>Distance from the left edge of a skill to the left edge of the next one.</summary>
    const float Pitch = 72f;

    /// <summary>The right edge of the last skill button, relative to this object.</summary>
    const float ButtonsRight = 336f;

    /// <summary>The left edge of the queued skills, relative to this object.</summary>
    const float QueueLeft = -288f;

    /// <summary>The width into which all queued skills must fit. If there are many, they overlap.</summary>
    const float QueueWidth = 264f;

    /// <summary>The buttons of the skills that the hero has learned.</summary>
    readonly List<SkillButton> skillButtons = [];

    /// <summary>The pooled objects of <see cref="skillButtons"/>. They go back to the pool when another hero is shown.</summary>
    readonly List<PoolingObjectInfo> pooledButtons = [];

    /// <summary>The pooled objects of the icons for queued skills. They go back to the pool when other skills are queued.</summary>
    readonly List<PoolingObjectInfo> pooledQueueIcons = [];

    /// <summary>The queued skills that are shown now.</summary>
    readonly List<SkillData> shownQueuedSkills = [];

    /// <summary>The shown hero's unit on the battlefield. Null when the hero doesn't fight.</summary>
    Unit? unit;

    /// <summary>The value of <see cref="UnitManager.CreatedUnitCount"/> at the last check. It has grown when a new battle has begun.</summary>
    int lastCreatedUnitCount;

    /// <summary>The hero whose skills are shown.</summary>
    public Hero? Hero { get; private set; }

    [Hud(eHudPlace.Skills)]
    static SceneObject Build()
    {
        var root = new SceneObject(nameof(HeroSkillUI), World.Current.Root);
        root.AddComponent<HeroSkillUI>();
        return root;
    }

    public void SetHero(Hero hero)
    {
        bool isOtherHero = hero != Hero;
        if (isOtherHero && unit.Exists())
            unit!.ShowRing(false);
        RemoveAllSkills();
        Hero = hero;

        List<SkillData> skills = hero.GetSkillList();
        for (int i = 0; i < skills.Count; i++)
        {
            int buttonsOnTheRight = skills.Count - 1 - i;
            float x = ButtonsRight - SkillSize - buttonsOnTheRight * Pitch;
            SkillButton skillButton = AddFromPool(nameof(SkillButton), pooledButtons, x).GetRequiredComponent<SkillButton>();
            skillButton.ShowSkill(skills[i], hero, isLearned: true);
            skillButtons.Add(skillButton);
        }
    }

    protected override void OnFixedStep()
    {
        int createdUnitCount = UnitManager.Instance.CreatedUnitCount;
        bool areThereNewUnits = createdUnitCount != lastCreatedUnitCount;
        if (!areThereNewUnits)
            return;

        lastCreatedUnitCount = createdUnitCount;
        ShowStartOfBattle();
    }

    void ShowStartOfBattle()
    {
        ShowFightingHero();
        foreach (SkillButton skillButton in skillButtons)
            skillButton.ShowStartOfBattle();
        Unit? fightingUnit = Hero is null ? null : UnitManager.Instance.GetUnitOf(Hero);
        UpdateQueue(fightingUnit);
    }

    /// <summary>
    /// Called in each step of a battle. Updates the cooldowns and the queue of the shown hero's skills, and keeps the ring around the hero on the battlefield.
    /// </summary>
    public void BattleUpdate()
    {
        if (Hero is null)
            return;

        Unit? currentUnit = UnitManager.Instance.GetUnitOf(Hero);
        bool hasUnitChanged = currentUnit != unit;    // for example after a lost stage
        if (hasUnitChanged)
        {
            unit = currentUnit;
            unit?.ShowRing(true);
        }

        bool areSkillsShown = Object.IsActive;
        if (!areSkillsShown)
            return;

        bool hasSkillCountChanged = Hero.GetSkillList().Count != skillButtons.Count;
        if (hasSkillCountChanged)
            SetHero(Hero);
        foreach (SkillButton skillButton in skillButtons)
            skillButton.BattleUpdate();
        UpdateQueue(unit);
    }

    /// <summary>Called when a battle has begun. Shows the skills of another hero if the present one doesn't fight.</summary>
    void ShowFightingHero()
    {
        Hero? heroToShow = FindHeroToShow();
        if (heroToShow is null || heroToShow == Hero)
            return;
        SetHero(heroToShow);
        DPSUI.Instance.SetSelect(heroToShow);
    }

    Hero? FindHeroToShow()
    {
        Hero? selectedHero = HeroUI.Instance.GetSelectedHero();
        bool isOnLadder = GameManager.Instance.IsOnLadder;    // where the whole party fights
        if (isOnLadder || IsFighting(selectedHero))
            return selectedHero;

        Hero? shownHero = Hero;
        return IsFighting(shownHero) ? shownHero : FindStrongestFightingHero();
    }

    static Hero? FindStrongestFightingHero()
    {
        IEnumerable<Hero?> fightingHeroes = UnitManager.Instance.GetAllyList().Select(ally => ally.hero);
        return fightingHeroes
            .Where(hero => hero is not null && hero.IsMine())
            .MaxBy(hero => hero!.GetTotalBattlePower(eUserInfoType.Normal));
    }

    static bool IsFighting(Hero? hero) => hero is not null && UnitManager.Instance.GetUnitOf(hero) is not null;

    /// <summary>Removes all skills, so that no hero is shown.</summary>
    public void RemoveAllSkills()
    {
        foreach (SkillButton skillButton in skillButtons)
            skillButton.StopListeningToSkill();
        skillButtons.Clear();
        ReturnToPool(pooledButtons);
        ReturnToPool(pooledQueueIcons);
        shownQueuedSkills.Clear();
        Hero = null;
        unit = null;
    }

    /// <summary>Shows which skills the unit is casting and will cast next, from left to right. Without a living unit, none are shown.</summary>
    void UpdateQueue(Unit? unit)
    {
        IReadOnlyList<SkillData> queue = unit is null || unit.IsDead() ? [] : unit.GetPendingSkills();
        if (IsQueueShown(queue))
            return;
        ReturnToPool(pooledQueueIcons);
        shownQueuedSkills.Clear();

        int gapCount = Math.Max(1, queue.Count - 1);
        float largestFittingPitch = (QueueWidth - SkillSize) / gapCount;
        float pitch = MathF.Min(Pitch, largestFittingPitch);
        for (int i = 0; i < queue.Count; i++)
        {
            shownQueuedSkills.Add(queue[i]);
            SceneObject icon = AddFromPool(nameof(QueuedSkillIcon), pooledQueueIcons, QueueLeft + i * pitch);
            icon.GetRequiredComponent<QueuedSkillIcon>().Init(queue[i]);
        }
    }

    /// <summary>Whether exactly these queued skills are shown already.</summary>
    bool IsQueueShown(IReadOnlyList<SkillData> queue)
    {
        if (queue.Count != shownQueuedSkills.Count)
            return false;
        for (int i = 0; i < shownQueuedSkills.Count; i++)
            if (queue[i] != shownQueuedSkills[i])
                return false;
        return true;
    }

    /// <summary>Takes an object from the pool, and shows it below the battlefield.</summary>
    /// <param name="usedObjects">The list to which the object is added, so that it can be returned to the pool later.</param>
    SceneObject AddFromPool(string templateName, List<PoolingObjectInfo> usedObjects, float x)
    {
        PoolingObjectInfo pooledObject = PoolingManager.Instance.TakeFromPool(eGamePrefabType.UI, templateName);
        pooledObject.SetParent(Object);
        pooledObject.Object.X = x;
        usedObjects.Add(pooledObject);
        return pooledObject.Object;
    }

    static void ReturnToPool(List<PoolingObjectInfo> usedObjects)
    {
        foreach (PoolingObjectInfo pooledObject in usedObjects)
            PoolingManager.Instance.ReturnToPool(pooledObject);
        usedObjects.Clear();
    }
}
