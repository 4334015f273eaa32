using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// The list of owned heroes in the team editor, beginning with those of the formation. After the player has touched a hero here, the formation's positions
/// flash until one of them is chosen for the hero.
/// </summary>
public sealed class TeamManagementHeroList : Component
{
    /// <summary>Distance between two rows or columns of the list.</summary>
    const float Gap = 8f;

    readonly List<TeamManagementRow> rows = [];

    ListPanel list = null!;    // assigned by Build
    Formation formation = null!;
    Action<Hero> onHeroSelected = null!;

    /// <summary>The row of the first hero that has no position in the applied formation, or null.</summary>
    public SceneObject? FirstUnplacedHero => rows.Find(IsShownAndUnplaced)?.Object;

    public Hero? SelectedHero { get; private set; }

    /// <summary>Builds the list anew, for example because the player edits another formation.</summary>
    public void UpdateHeroList()
    {
        List<Hero> heroes = GetOwnedHeroesWithPlacedOnesFirst();
        while (rows.Count < heroes.Count)
            rows.Add(TeamManagementRow.Build(list.Content, list.Grid.CellPitch.X - Gap, OnClick_Row));
        for (int i = 0; i < rows.Count; i++)
            rows[i].Init(heroes.ElementAtOrDefault(i));
        list.Reposition();
        list.Scroll.ResetView();
        SelectHero(null);
    }

    List<Hero> GetOwnedHeroesWithPlacedOnesFirst() =>
        DataManager.Instance.userData.heroData.GetPurchasedHeroListOrderByGrade(formation.Index);

    /// <summary>Updates the values of the listed heroes.</summary>
    public void UpdateRows()
    {
        foreach (TeamManagementRow row in rows)
            row.Init(row.Hero);
    }

    /// <summary>Highlights a hero.</summary>
    /// <param name="hero">Null when no hero is selected any more.</param>
    public void SelectHero(Hero? hero)
    {
        SelectedHero = hero;
        UpdateSelectionAndPlacement();
    }

    /// <summary>Updates which hero is highlighted, which heroes are in the formation and which can't be.</summary>
    public void UpdateSelectionAndPlacement()
    {
        foreach (TeamManagementRow row in rows)
        {
            if (row.Hero is null)
                continue;
            row.IsSelected = row.Hero == SelectedHero;
            row.IsPlaced = formation.HasHero(row.Hero);
            row.UnavailableReason = GetUnavailableReason(row.Hero);
        }
    }

    /// <param name="onHeroSelected">Called when the player has touched a hero that can be placed.</param>
    internal static TeamManagementHeroList Build(SceneObject parent, Rect box, Formation formation, Action<Hero> onHeroSelected)
    {
        ListPanel panel = Kit.List(parent, box, new Vector2(box.Width, TeamManagementRow.Height + Gap), hasBackground: false);
        TeamManagementHeroList heroList = panel.Object.AddComponent<TeamManagementHeroList>();
        heroList.list = panel;
        heroList.formation = formation;
        heroList.onHeroSelected = onHeroSelected;
        return heroList;
    }

    bool IsShownAndUnplaced(TeamManagementRow row) =>
        row.Object.ActiveSelf && row.Hero?.GetUnitPosition(formation.Index) == eUnitPosition.None;

    /// <summary>
    /// Why a hero can't be placed, in the player's language. Empty if the hero can be placed. A hero can't be in the party and in the islands' team at the same
    /// time.
    /// </summary>
    string GetUnavailableReason(Hero hero)
    {
        if (formation.Index == Formation.Island)
        {
            bool isInParty = hero.GetUnitPosition(Formation.InUse) != eUnitPosition.None;
            return isInParty ? Locale.Text("일반 배치 중") : "";
        }
        bool isInIslandTeam = hero.islandPosition != eUnitPosition.None;
        return isInIslandTeam ? Locale.Text("자원섬 배치 중") : "";
    }

    /// <summary>Says in a whole sentence that a hero belongs to another team. The row only has room for a few words.</summary>
    void SayThatHeroIsInOtherTeam() => Toast.Show(formation.Index == Formation.Island ? "일반에 배치 중입니다." : "자원섬에 배치 중입니다.");

    void OnClick_Row(TeamManagementRow row)
    {
        Hero clickedHero = row.Hero!;
        bool isUnavailable = row.UnavailableReason.Length > 0;
        if (isUnavailable)
        {
            SayThatHeroIsInOtherTeam();
            return;
        }

        SoundManager.PlayButtonClick();
        SelectHero(clickedHero);
        onHeroSelected(clickedHero);
    }
}
