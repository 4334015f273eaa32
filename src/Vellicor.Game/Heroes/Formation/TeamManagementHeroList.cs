using System.Numerics;

namespace Vellicor.Game;

/// <summary>The owned heroes, those of the formation first. A touch on one lets the places wait for it.</summary>
public sealed class TeamManagementHeroList : Component
{
    const float Pitch = TeamManagementItem.Height + 8f;

    readonly List<TeamManagementItem> teamManagementItemList = [];
    ListPanel list = null!;    // bound by Build
    Formation formation = null!;
    Action<UserCharacterInfo> chosen = null!;

    /// <summary>The first hero without a place.</summary>
    public SceneObject? FirstUnplacedHero => teamManagementItemList
        .Find(row => row.Object.ActiveSelf && row.Hero is { } hero && hero.GetUnitPosition(formation.Index) == eUnitPosition.None)?.Object;

    public UserCharacterInfo? SelectedHero { get; private set; }

    public void UpdateHeroList()
    {
        List<UserCharacterInfo> heroes = DataManager.Instance.userData.userCharacterData.GetPurchasedCharacterListOrderByGrade(formation.Index);
        while (teamManagementItemList.Count < heroes.Count)
            teamManagementItemList.Add(TeamManagementItem.Build(list.Content, list.Grid.CellPitch.X - 8f, OnClick_Item));
        for (int i = 0; i < teamManagementItemList.Count; i++)
            teamManagementItemList[i].Init(heroes.ElementAtOrDefault(i));
        list.Reposition();
        list.Scroll.ResetView();
        SetSelect(null);
    }

    /// <summary>The same heroes, as they are now.</summary>
    public void UpdateInfo()
    {
        foreach (TeamManagementItem row in teamManagementItemList)
            row.Init(row.Hero);
    }

    public void SetSelect(UserCharacterInfo? hero)
    {
        SelectedHero = hero;
        foreach (TeamManagementItem row in teamManagementItemList)
        {
            if (row.Hero is not { } shown)
                continue;
            row.IsSelected = shown == hero;
            row.IsPlaced = formation.IsHeroInPosition(shown);
            row.UnavailableReason = ReasonAgainst(shown);
        }
    }

    internal static TeamManagementHeroList Build(SceneObject parent, Rect box, Formation formation, Action<UserCharacterInfo> chosen)
    {
        ListPanel panel = Kit.List(parent, box, new Vector2(box.Width, Pitch), hasWell: false);
        TeamManagementHeroList list = panel.Object.AddComponent<TeamManagementHeroList>();
        (list.list, list.formation, list.chosen) = (panel, formation, chosen);
        return list;
    }

    /// <summary>The islands' team and the others exclude each other.</summary>
    string ReasonAgainst(UserCharacterInfo hero)
    {
        bool isIsland = formation.Index == Formation.Island;
        bool isElsewhere = isIsland ? hero.GetUnitPosition(Formation.InUse) != eUnitPosition.None : hero.islandPosition != eUnitPosition.None;
        return !isElsewhere ? "" : Locale.Text(isIsland ? "일반 배치중" : "자원섬 배치중");
    }

    void OnClick_Item(TeamManagementItem row)
    {
        if (row.UnavailableReason.Length > 0)
        {
            Toast.Show(formation.Index == Formation.Island ? "일반에 배치중입니다." : "자원섬에 배치중입니다.");
            return;
        }
        SoundManager.PlayButtonClick();
        SetSelect(row.Hero);
        chosen(row.Hero!);
    }
}
