using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// A hero or a monster on the battlefield. This class contains only rules: the views that draw figures, health bars and texts read it and never
/// change it. The subclasses differ in how they attack.
/// </summary>
public abstract partial class Unit : Component
{
    const float OrdinaryScale = 1.2f;

    /// <summary>The attack range of a stage boss in field units. Other units in close combat have to come nearer.</summary>
    const float StageBossAttackRange = 1.5f;

    static readonly Color eliteRingColor = Util.ToColor(255, 109, 109);
    static readonly Color bossRingColor = new(1f, 0f, 0f);

    public eUnitID unitID;
    public eUnitTeam team;
    public eUnitPosition unitPosition;
    public eUnitRank rank;

    /// <summary>The pool's entry for the object that draws this unit. The object goes back to the pool when the unit is removed.</summary>
    public PoolingObjectInfo pooledFigure = null!;

    /// <summary>The position at which the unit appears, and to which it returns after an attack in close combat.</summary>
    public Vector2 homePos;

    /// <summary>The hero that this unit stands for, or null for a monster.</summary>
    public Hero? hero;

    /// <summary>Whether the unit has appeared. The battle waits until all units have.</summary>
    public bool hasAppeared;

    public HPBar hpBar = null!;

    GameManager game = null!;
    UnitManager unitManager = null!;

    /// <summary>The view that draws this unit.</summary>
    internal UnitView figure = null!;

    int uniqueNumber;

    /// <summary>Prepares the unit for battle. Its public fields must have been set.</summary>
    public void Init()
    {
        game = GameManager.Instance;
        unitManager = UnitManager.Instance;
        uniqueNumber = unitManager.TakeUniqueNumber();
        figure = pooledFigure.Object.GetRequiredComponent<UnitView>();
        figure.unit = this;
        ownScale = OrdinaryScale;
        statCache = hero is null ? null : new HeroStatCache(hero, game, unitManager);
        AttachHPBar();
        SetEffectScale(ownScale);
        SetScale(ownScale);

        if (!IsHero())
            CalculateStats(hasHeroFallen: false);
        ShowRankRing();
        if (IsStageBoss)
            defaultAttackRange = StageBossAttackRange;
        SetSkillList();
        SetHP(GetStatLongValue(eStatType.Stamina));

        PlayClip(eUnitState.IDLE);
        SetCurPos(homePos);
        StorePreviousPosition();
        SetFlip(IsEnemy());
        hasWalkingClip = IsHero() || IsRaidBoss();
        if (IsInRaid())
            SetRaidRangesAndVelocity();
        StartAppearing();
    }

    public eUnitTeam GetEnemyTeam() => team == eUnitTeam.Ally ? eUnitTeam.Enemy : eUnitTeam.Ally;
    public bool IsAlly() => team == eUnitTeam.Ally;
    public bool IsEnemy() => team == eUnitTeam.Enemy;
    public bool IsHero() => rank == eUnitRank.Hero;
    public bool IsMelee() => this is Melee;
    public bool IsArcher() => this is Archer;
    public bool IsInRaid() => game.GetCurrentGameType() == eGameType.Raid;
    public bool IsRaidBoss() => unitID == eUnitID.Kensai;

    /// <summary>Whether the unit is the dragon that fights on the boss stages of the ladder. Two kinds of dragons take turns there.</summary>
    bool IsStageBoss => unitID == unitManager.GetStageBoss(stage: 0);

    public eUnitJob GetJob() => Util.GetUnitJob(unitID);

    /// <summary>Whether the unit is a hero of the player at this machine, not one of an opponent or a friend.</summary>
    public bool IsMine() => hero is not null && hero.IsMine();

    /// <summary>A number that no other unit has had since the start of the game.</summary>
    public int GetUniqueNumber() => uniqueNumber;

    /// <summary>Called when the player touches the unit. If it is one of the player's heroes on the stage ladder, the hero tab shows this hero.</summary>
    public void OnTouched()
    {
        if (game.GetCurrentGameType() != eGameType.Stage || hero is null || !IsAlly() || MainMenu.IsBattleCovered)
            return;
        SoundManager.PlayButtonClick();
        HeroUI.Instance.SelectHero(hero, opensPageIfSelected: true);
    }

    void AttachHPBar()
    {
        PoolingObjectInfo pooledBar = PoolingManager.Instance.TakeFromPool(eGamePrefabType.UI, nameof(HPBar));
        hpBar = pooledBar.Object.GetRequiredComponent<HPBar>();
        hpBar.AttachTo(this, pooledBar);
    }

    /// <summary>
    /// Shows a ring under elite monsters and bosses of the stage ladder. In other battles, <see cref="UnitManager"/> uses the rings to mark teams or the leader
    /// of a raid.
    /// </summary>
    void ShowRankRing()
    {
        if (game.GetCurrentGameType() != eGameType.Stage)
            return;
        isRingShown = rank is eUnitRank.Elite or eUnitRank.StageBoss;
        ringColor = rank switch
        {
            eUnitRank.Elite => eliteRingColor,
            eUnitRank.StageBoss => bossRingColor,
            _ => Color.White,
        };
    }
}
