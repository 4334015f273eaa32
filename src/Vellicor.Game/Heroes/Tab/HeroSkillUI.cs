namespace Vellicor.Game;

/// <summary>
/// The skills of the chosen hero, or of who stands in for it, below the battle picture: a button for each on the right, those that wait for
/// their turn on the left.
/// </summary>
public sealed class HeroSkillUI : SingletonMono_Destroyable<HeroSkillUI>
{
    const float Size = 64f, Pitch = 72f;

    /// <summary>From this object's place in the main screen.</summary>
    const float Right = 336f, QueueLeft = -288f, QueueWidth = 264f;

    readonly List<PoolingObjectInfo> haveSkillPoolingList = [], readySkillPoolingList = [];
    readonly List<HeroSkillItem> haveSkillList = [];
    readonly List<SkillData> readySkills = [];
    Unit? unit;
    int unitsSeen;

    /// <summary>Whose skills they are.</summary>
    public UserCharacterInfo? Hero { get; private set; }

    [Hud(eHudPlace.Skills)]
    static SceneObject Build()
    {
        var root = new SceneObject(nameof(HeroSkillUI), World.Current.Root);
        root.AddComponent<HeroSkillUI>();
        return root;
    }

    public void SetHero(UserCharacterInfo hero)
    {
        if (hero != Hero && unit.Exists())
            unit.ShowSelected(false);
        ResetUI();
        Hero = hero;
        List<SkillData> skills = hero.GetSkillList();
        for (int i = 0; i < skills.Count; i++)
        {
            HeroSkillItem item = Take(nameof(HeroSkillItem), haveSkillPoolingList, Right - Size - (skills.Count - 1 - i) * Pitch).GetRequiredComponent<HeroSkillItem>();
            item.Init(skills[i], hero, isHaveSkill: true);
            haveSkillList.Add(item);
        }
    }

    protected override void OnFixedStep()
    {
        if (unitsSeen == UnitManager.Instance.CreatedUnitCount)
            return;
        ShowWhoFights();
        foreach (HeroSkillItem item in haveSkillList)
            item.ShowStartOfBattle();
        UpdateReadySkillList(Hero is null ? null : UnitManager.Instance.GetHero(Hero));
    }

    /// <summary>On each step of a battle.</summary>
    public void BattleUpdate()
    {
        if (Hero is null)
            return;
        // Every stage has new units; the new one is marked like the one before.
        Unit? standing = UnitManager.Instance.GetHero(Hero);
        if (standing != unit)
            (unit = standing)?.ShowSelected(true);
        if (!Object.IsActive)
            return;
        if (Hero.GetSkillList().Count != haveSkillList.Count)    // it was promoted
            SetHero(Hero);
        foreach (HeroSkillItem item in haveSkillList)
            item.BattleUpdate();
        UpdateReadySkillList(unit);
    }

    /// <summary>New units stand on the field. Away from the ladder the chosen hero may not be among them: then it is the strongest's turn.</summary>
    void ShowWhoFights()
    {
        UnitManager units = UnitManager.Instance;
        unitsSeen = units.CreatedUnitCount;
        UserCharacterInfo? chosen = HeroUI.Instance.GetSelectedHero(), shown = Hero;
        if (GameManager.Instance.IsOnLadder || chosen is not null && units.GetHero(chosen) is not null)
            shown = chosen;
        else if (shown is null || units.GetHero(shown) is null)
            shown = units.GetAllyList().Select(ally => ally.characterInfo).Where(hero => hero is not null && hero.IsMine())
                .MaxBy(hero => hero!.GetTotalBattlePower(eUserInfoType.Normal));
        if (shown is null || shown == Hero)
            return;
        SetHero(shown);
        DPSUI.Instance.SetSelect(shown);
    }

    /// <summary>Nothing is left of the hero that was shown.</summary>
    public void ResetUI()
    {
        foreach (HeroSkillItem item in haveSkillList)
            item.ReleaseEvent();
        haveSkillList.Clear();
        GiveBack(haveSkillPoolingList);
        GiveBack(readySkillPoolingList);
        readySkills.Clear();
        (Hero, unit) = (null, null);
    }

    /// <summary>Shows which skills the unit will cast next; the first stands on the left.</summary>
    void UpdateReadySkillList(Unit? unit)
    {
        IReadOnlyList<SkillData> waiting = unit is null || unit.IsDead() ? [] : unit.GetReadySkillList();
        if (IsShown(waiting))
            return;
        GiveBack(readySkillPoolingList);
        readySkills.Clear();
        float pitch = MathF.Min(Pitch, (QueueWidth - Size) / Math.Max(1, waiting.Count - 1));
        for (int i = 0; i < waiting.Count; i++)
        {
            readySkills.Add(waiting[i]);
            Take(nameof(HeroSkillReadyItem), readySkillPoolingList, QueueLeft + i * pitch).GetRequiredComponent<HeroSkillReadyItem>().Init(waiting[i]);
        }
    }

    bool IsShown(IReadOnlyList<SkillData> waiting)
    {
        if (waiting.Count != readySkills.Count)
            return false;
        for (int i = 0; i < readySkills.Count; i++)
            if (waiting[i] != readySkills[i])
                return false;
        return true;
    }

    SceneObject Take(string template, List<PoolingObjectInfo> taken, float x)
    {
        PoolingObjectInfo poi = PoolingManager.Instance.GetPoolingObject(eGamePrefabType.UI, template);
        poi.SetParent(Object);
        poi.go.X = x;
        taken.Add(poi);
        return poi.go;
    }

    static void GiveBack(List<PoolingObjectInfo> taken)
    {
        foreach (PoolingObjectInfo poi in taken)
            PoolingManager.Instance.ReturnInPooling(poi);
        taken.Clear();
    }
}
