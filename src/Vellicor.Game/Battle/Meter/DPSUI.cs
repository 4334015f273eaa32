using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// The damage meter in the hero tab: who deals how much. During a battle away from the ladder it is also the way out, which counts as
/// a defeat.
/// </summary>
public sealed class DPSUI : SingletonMono_Destroyable<DPSUI>, iTabControl
{
    const float Left = 10f, Top = 580f, Width = 700f;

    /// <summary>In the order of <see cref="eMeter"/>.</summary>
    static readonly string[] pages = ["스테이지", "PvP", "던젼", "길드전"];

    readonly List<DPSItem> dpsItemList = [];

    /// <summary>Everybody on the player's side while the guild's members fight side by side.</summary>
    readonly List<UserCharacterInfo> guildAllyList = [];

    TabControl tabs = null!;    // bound by Build
    ListPanel list = null!;
    KitButton pause = null!, close = null!;
    eMeter meter;

    static GameManager game => GameManager.Instance;
    static DPSManager damages => DPSManager.Instance;

    static SceneObject Build()
    {
        const float size = TabControl.Height, pitch = size + 8f;
        var root = new SceneObject(nameof(DPSUI));
        DPSUI screen = root.AddComponent<DPSUI>();
        screen.tabs = Kit.Tabs(root, new Rect(Left, Top, Width - 3f * pitch, size), pages);
        screen.tabs.Init(screen, 0);
        float x = Left + Width - 3f * pitch + 8f;
        Kit.SquareButton(root, new Rect(x, Top, size, size), "refresh", screen.OnClick_Clear, "button secondary");
        screen.pause = Kit.SquareButton(root, new Rect(x + pitch, Top, size, size), "pause", screen.OnClick_Pause, "button secondary");
        screen.close = Kit.SquareButton(root, new Rect(x + 2f * pitch, Top, size, size), "close", screen.OnClick_Close, "button close");
        screen.list = Kit.List(root, new Rect(Left, Top + size + 12f, Width, 528f), new Vector2(Width, DPSItem.Pitch), hasWell: false);
        screen.list.EmptyNote = Locale.Text("로그가 없습니다.");
        return root;
    }

    /// <summary>The party is a new one.</summary>
    public void Init()
    {
        damages.DoReset();
        UpdateHeroList();
    }

    public bool IsShow() => Object.IsActive;

    /// <param name="tab">A page of the meter.</param>
    public void ShowTab(int tab)
    {
        bool isAlone = game.Kind.Has(eBattleTrait.OneMeter);
        tabs.ShowAlone(isAlone ? tab : null);
        for (int i = 0; i < pages.Length; i++)
            tabs.SetLabel(i, Locale.Text(pages[isAlone ? (int)NameOf(game.GetCurrentGameType()) : i]));
        tabs.SetActiveTab(tab, setActive: true, fireChangedTabEvent: true);
        if (MissionPlace.Get(MissionManager.Instance.GetCurrentMissionID()).Menu == eMainManu.Hero)
            MainMenu.Instance.ShowArrow(eMainManu.Hero);
    }

    /// <summary>Where a battle is counted doesn't always say what it is: the guild's material dungeon stands on the page of its members.</summary>
    static eMeter NameOf(eGameType gameType) => gameType == eGameType.MaterialDungeon ? eMeter.Dungeon : eMeter.Guild;

    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        meter = (eMeter)Math.Max(tabIndex, 0);
        close.Icon!.SpriteName = game.IsOnLadder ? "close" : "exit";
        UpdatePause();
        UpdateHeroList();
    }

    /// <summary>A battle of many has begun: the rows are its heroes.</summary>
    public void UpdateGuildAllyList()
    {
        guildAllyList.Clear();
        guildAllyList.AddRange(UnitManager.Instance.GetAllyList().Select(unit => unit.characterInfo).OfType<UserCharacterInfo>());
        damages.DoClear(game.GetCurrentGameType());    // the page was opened with the heroes of the battle before
        UpdateHeroList();
    }

    public void UpdateHeroList()
    {
        dpsItemList.Clear();
        list.Clear();
        foreach (UserCharacterInfo hero in Heroes())
        {
            dpsItemList.Add(DPSItem.Build(list.Content, Width));
            damages.AddHero(meter, hero);
        }
        list.Reposition();
        FillRows();
    }

    /// <summary>On each step of a battle. The rows follow once a second, also while another screen hides them.</summary>
    public void BattleUpdate()
    {
        if (damages.IsOn && damages.IsNeedUpdate(meter))
            FillRows();
    }

    /// <summary>The battle's own steps end with it, and the last blows are to be seen too.</summary>
    protected override void OnFixedStep()
    {
        if (game.IsFinishedBattle() && damages.IsNeedUpdate(meter))
            FillRows();
    }

    public void SetSelect(UserCharacterInfo hero)
    {
        foreach (DPSItem item in dpsItemList)
            item.SetSelect(item.GetHero() == hero);
    }

    /// <summary>On the ladder the list of heroes comes back. Any other battle is left, if the player means it.</summary>
    public void DoClose()
    {
        if (game.IsOnLadder)
            HeroUI.Instance.ShowMenu(eHeroMenu.Main, tabIndex: 0);
        else
            game.AskToLeave();
    }

    [BackKey(eBackKeyOrder.Battle)]
    static bool LeaveBattleByBackKey() => BackKeyAttribute.Close(!game.IsOnLadder, Instance.DoClose);

    IEnumerable<UserCharacterInfo> Heroes() => meter == eMeter.Guild
        ? guildAllyList
        : DataManager.Instance.userData.userCharacterData.GetAllocatedCharacterList(game.Kind.Has(eBattleTrait.Island) ? Formation.Island : Formation.InUse);

    void FillRows()
    {
        bool isOfMany = game.Kind.Has(eBattleTrait.Members);
        UserCharacterInfo? selected = isOfMany ? UnitManager.Instance.GetMineHero() : HeroSkillUI.Instance.Hero;
        IReadOnlyList<KeyValuePair<UserCharacterInfo, DPSInfo>> ranking = damages.SetUpdate(meter);
        for (int i = 0; i < Math.Min(dpsItemList.Count, ranking.Count); i++)
        {
            var (hero, damage) = ranking[i];
            dpsItemList[i].Init(hero, i + 1, damage, damages.GetTotal(meter), hero == selected, isOfMany ? hero.GetUserNickname() : hero.GetHeroName());
        }
    }

    void OnClick_Close()
    {
        SoundManager.PlayButtonClick();
        DoClose();
    }

    void OnClick_Clear()
    {
        SoundManager.PlayButtonClick();
        damages.DoClear();
        FillRows();
    }

    void OnClick_Pause()
    {
        SoundManager.PlayButtonClick();
        damages.IsOn = !damages.IsOn;
        UpdatePause();
        Toast.Show(damages.IsOn ? "DPS 보기가 활성화 되었습니다." : "DPS 보기가 비활성화 되었습니다.");
    }

    void UpdatePause() => pause.Icon!.SpriteName = damages.IsOn ? "pause" : "play";
}
