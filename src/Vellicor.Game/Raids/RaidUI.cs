using System.Numerics;

namespace Vellicor.Game;

/// <summary>The raid's own screen: the boss's health, the heroes' faces, the leader's skills. A drag anywhere else leads the party.</summary>
public sealed partial class RaidUI : SingletonMono_Destroyable<RaidUI>
{
    const float SkillSize = 64f, SkillPitch = 72f, SkillsTop = 1062f, FacesTop = 1146f, FaceSize = 96f, FacePitch = 104f, Side = 12f;

    readonly List<RaidUnitItem> raidUnitList = [];
    readonly List<HeroSkillItem> haveSkillList = [];
    readonly List<PoolingObjectInfo> haveSkillPoolingList = [];
    SceneObject faces = null!, skills = null!;    // bound by Build
    ScrollPanel facesRow = null!;
    Label title = null!;
    ProgressBar hpProgress = null!;
    KitButton control = null!;
    RaidSteering steering = null!;
    Unit? selected;

    static SceneObject Build()
    {
        var root = new SceneObject(nameof(RaidUI), CanvasLayer.Get(eCanvasLayer.Main)) { DrawOrder = 2 };
        RaidUI screen = root.AddComponent<RaidUI>();
        screen.steering = RaidSteering.Build(root);
        Kit.NineSlice(root, new Rect(110f, 72f, 500f, 84f), "stage label");
        screen.title = Kit.Label(root, new Rect(130f, 76f, 460f, 34f), "", Theme.StageLabel with { Size = 22f }, TextAlign.Centre);
        screen.hpProgress = Kit.ProgressBar(root, new Rect(134f, 112f, 452f, 32f));
        Kit.SquareButton(root, new Rect(Canvas.Width - 68f, 80f, 56f, 56f), "close", screen.OnClick_Exit);
        Kit.Picture(root, new Rect(0f, SkillsTop - 40f, Canvas.Width, FacesTop - SkillsTop + 40f), Kit.Atlas, "fade down").Color = Theme.AlmostBlack;
        Kit.Picture(root, new Rect(0f, FacesTop, Canvas.Width, Canvas.Height - FacesTop), Kit.Atlas, "white").Color = Theme.AlmostBlack;
        screen.control = Kit.Button(root, new Rect(Side, SkillsTop, 132f, SkillSize), "모두", screen.OnClick_Control);
        screen.skills = Kit.Container(root, "skills", new Rect(0f, SkillsTop, 0f, 0f));
        Panel view = Kit.Panel(root, "heroes", new Rect(Side, FacesTop, Canvas.Width - 2f * Side, FaceSize + 24f));
        view.ClipsContent = true;
        screen.facesRow = view.Object.AddComponent<ScrollPanel>();
        screen.facesRow.IsHorizontal = true;
        screen.faces = view.Object;
        FadingEnd.Build(screen.facesRow, Theme.AlmostBlack);
        RaidGround.Build();
        root.SetActive(false);
        return root;
    }

    public void Open()
    {
        ShowUsualScreen(show: false);
        Object.SetActive(true);
        control.IsChosen = Raid.Instance.GetCurrentRaidControlType() == eRaidControlType.All;
        title.Text = $"{Raid.Instance.GetDungeon().GetName()} {Phrase.ShortLevel(Raid.Instance.GetRaidLevel())}";
        SetHP(1f);
        raidUnitList.Clear();
        Util.DestroyChild(faces);
        foreach (Unit unit in UnitManager.Instance.GetAllyList())
            raidUnitList.Add(RaidUnitItem.Build(faces, raidUnitList.Count * FacePitch, FaceSize, unit, Lead));
        facesRow.ContentLength = raidUnitList.Count * FacePitch - FacePitch + FaceSize;
        facesRow.ResetView();
        Select(UnitManager.Instance.GetRaidLeader());
    }

    public void Close()
    {
        ClearSkills();
        selected = null;
        Object.SetActive(false);
        ShowUsualScreen(show: true);
    }

    public void BattleUpdate()
    {
        foreach (HeroSkillItem skill in haveSkillList)
            skill.BattleUpdate();
    }

    public void SetHP(float ratio)
    {
        hpProgress.Value = ratio;
        hpProgress.Text = Phrase.Percent((int)MathF.Ceiling(ratio * 100f));
    }

    public void SetDead(Unit unit) => raidUnitList.Find(item => item.Unit == unit)?.SetDead();

    public void StopSteering() => steering.Stop();

    /// <summary>Marks the leader's face, and offers the leader's skills.</summary>
    public void Select(Unit? unit)
    {
        if (unit is null || unit == selected || !Object.ActiveSelf)
            return;
        selected = unit;
        foreach (RaidUnitItem item in raidUnitList)
            item.SetSelect(item.Unit == unit);
        ShowSkills(unit.characterInfo);
    }

    void Lead(Unit unit)
    {
        SoundManager.PlayButtonClick();
        UnitManager.Instance.SetRaidLeader(unit);
        Select(unit);
    }

    /// <summary>All that the hero can ever learn; what it hasn't learned yet can't be pressed.</summary>
    void ShowSkills(UserCharacterInfo? hero)
    {
        ClearSkills();
        if (hero is null)
            return;
        List<SkillData> all = hero.GetAllSkillList(), learned = hero.GetSkillList();
        float x = Canvas.Width - Side - SkillSize - (all.Count - 1) * SkillPitch;
        foreach (SkillData skill in all)
        {
            SkillData? own = learned.Find(other => other.skillID == skill.skillID);
            PoolingObjectInfo poi = PoolingManager.Instance.GetPoolingObject(eGamePrefabType.UI, nameof(HeroSkillItem));
            poi.SetParent(skills);
            poi.go.X = x;
            x += SkillPitch;
            HeroSkillItem item = poi.go.GetRequiredComponent<HeroSkillItem>();
            item.Init(own ?? skill, hero, own is not null);
            haveSkillPoolingList.Add(poi);
            haveSkillList.Add(item);
        }
    }

    void ClearSkills()
    {
        foreach (HeroSkillItem item in haveSkillList)
            item.ReleaseEvent();
        haveSkillList.Clear();
        foreach (PoolingObjectInfo poi in haveSkillPoolingList)
            PoolingManager.Instance.ReturnInPooling(poi);
        haveSkillPoolingList.Clear();
    }

    void OnClick_Control()
    {
        SoundManager.PlayButtonClick();
        control.IsChosen = !control.IsChosen;
        Raid.Instance.SetRaidControl(control.IsChosen ? eRaidControlType.All : eRaidControlType.Single);
    }

    void OnClick_Exit()
    {
        SoundManager.PlayButtonClick();
        GameManager.Instance.AskToLeave();
    }

    /// <summary>In front of the usual screen's pages, which wait behind it.</summary>
    [BackKey(eBackKeyOrder.Raid)]
    static bool LeaveByBackKey() => BackKeyAttribute.Close(Raid.Instance.IsRaidBattleNow(), GameManager.Instance.AskToLeave);

    /// <summary>Unseen it is not switched off: what runs there goes on.</summary>
    static void ShowUsualScreen(bool show)
    {
        SelectArrow.Instance.DoHide();
        SceneObject[] pieces = [UIManager.Instance.Object, MainMenu.Instance.Object,
            AssetUI.Instance.Object, BattleHints.Instance.Object, TipMassageManager.Instance.Object];
        foreach (SceneObject piece in pieces)
            piece.LocalScale = show ? Vector3.One : Vector3.Zero;
    }
}
