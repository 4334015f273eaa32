using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// A fighter on the battlefield, hero or monster. Everything here is rules: figures, bars and texts read it and never change it.
/// It has a scene object of its own, below which its figure hangs; the rules look only at the places that are kept here.
/// </summary>
public abstract partial class Unit : Component
{
    const float ORG_SCALE = 1.2f;
    static readonly Color eliteRing = Util.ToColor(255, 109, 109), bossRing = new(1f, 0f, 0f);

    public eUnitID unitID;
    public eUnitTeam unitTeam;
    public eUnitPosition unitPosition;
    public eUnitLevelType unitLevelType;

    /// <summary>The figure; the pool lends it for the unit's life.</summary>
    public PoolingObjectInfo poi = null!;

    /// <summary>Where the unit appears and where it goes back to.</summary>
    public Vector2 initPos;

    /// <summary>The hero's record; none for monsters.</summary>
    public UserCharacterInfo? characterInfo;

    /// <summary>The unit has appeared.</summary>
    public bool readyToBattle;

    public HPBar hpBar = null!;

    GameManager game = null!;
    UnitManager unitManager = null!;
    UnitView figure = null!;
    int hashCode;

    /// <summary>Prepares the unit once all that it is has been set.</summary>
    public void Init()
    {
        game = GameManager.Instance;
        unitManager = UnitManager.Instance;
        hashCode = unitManager.NextHashCode();
        figure = poi.go.GetRequiredComponent<UnitView>();
        figure.unit = this;
        orgScale = ORG_SCALE;
        statCache = characterInfo is null ? null : new HeroStatCache(characterInfo, game, unitManager);
        AttachHPBar();
        SetEffectScale(orgScale);
        SetScale(orgScale);
        if (!IsHero())
            SetStat(applyStorng: false);
        ShowRankRing();
        if (unitID == unitManager.GetStageBoss(0))
            defaultAttackRange = 1.5f;
        SetSkillList();
        SetHP(GetStatLongValue(eStatType.Stamina));
        PlayAni(eUnitState.IDLE);
        SetCurPos(initPos);
        RememberPosition();
        SetFlip(IsEnemy());
        isWalkable = IsHero() || IsRaidBoss();
        if (IsRaid())
            SetRaidRanges();
        StartAppearing();
    }

    public eUnitTeam GetTeam() => unitTeam;
    public eUnitTeam GetEnemyTeam() => unitTeam == eUnitTeam.Ally ? eUnitTeam.Enemy : eUnitTeam.Ally;
    public bool IsAlly() => unitTeam == eUnitTeam.Ally;
    public bool IsEnemy() => unitTeam == eUnitTeam.Enemy;
    public bool IsHero() => unitLevelType == eUnitLevelType.Hero;
    public bool IsMelee() => this is Melee;
    public bool IsRange() => this is Range;
    public bool IsRaid() => game.GetCurrentGameType() == eGameType.Raid;
    public bool IsRaidBoss() => unitID == eUnitID.Kensai;
    public eUnitJob GetJob() => Util.GetUnitJob(unitID);

    /// <summary>A hero of the player at this machine.</summary>
    public bool IsMine() => characterInfo is not null && characterInfo.IsMine();

    /// <summary>Tells this unit from all others that were ever on the field.</summary>
    public int GetUnitHashCode() => hashCode;

    /// <summary>Touched on the field: on the ladder, the hero's screen shows this hero.</summary>
    public void Picking()
    {
        if (game.GetCurrentGameType() != eGameType.Stage || characterInfo is null || !IsAlly() || MainMenu.HidesBattle)
            return;
        SoundManager.PlayButtonClick();
        HeroUI.Instance.SetSelect(characterInfo, justSelect: false, setSelect: true);
    }

    void AttachHPBar()
    {
        PoolingObjectInfo bar = PoolingManager.Instance.GetPoolingObject(eGamePrefabType.UI, "HPBar");
        hpBar = bar.go.GetRequiredComponent<HPBar>();
        hpBar.Init(bar, this);
    }

    /// <summary>Only on the ladder. Elsewhere a ring is seen once somebody gives it a colour: of a team, or of who leads.</summary>
    void ShowRankRing()
    {
        if (game.GetCurrentGameType() != eGameType.Stage)
            return;
        isRingShown = unitLevelType is eUnitLevelType.Elite or eUnitLevelType.StageBoss;
        selectRingColor = unitLevelType switch
        {
            eUnitLevelType.Elite => eliteRing,
            eUnitLevelType.StageBoss => bossRing,
            _ => Color.White,
        };
    }
}
