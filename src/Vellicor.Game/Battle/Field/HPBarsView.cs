using System.Numerics;

namespace Vellicor.Game;

/// <summary>Draws the health bars over the figures, and the names of other players' heroes.</summary>
sealed class HPBarsView : Graphic
{
    /// <summary>Above it hang the cards of the main screen.</summary>
    public const float Highest = 202f;

    const float AboveHat = 9f, NameBelowBar = 16f;

    static readonly TextStyle nameStyle = Look.Small with { Size = 16f };

    readonly List<Label> names = [];

    public Camera Camera { get; set; } = null!;

    protected override void Draw(in Brush brush)
    {
        IReadOnlyList<Unit> units = UnitManager.Instance.GetUnitList();
        int named = 0;
        for (int i = 0; i < units.Count; i++)
        {
            Unit unit = units[i];
            Vector2 middle = GetPlace(unit);
            if (unit.hpBar.IsShow())
                unit.hpBar.Draw(brush, middle);
            if (unit.hpBar.Nickname.Length > 0 && unit.IsAlive())
                ShowName(named++, unit.hpBar.Nickname, middle);
        }
        for (int i = 0; i < names.Count; i++)
            names[i].Object.SetActive(i < named);
    }

    /// <summary>A little above the hat; great bosses are taller than the free field.</summary>
    Vector2 GetPlace(Unit unit)
    {
        float picture = Camera.PictureScale * Camera.Zoom;
        Vector2 place = Camera.ToCanvas(Staging.Seen(unit.GetShownPos()));
        return place with { Y = Math.Max(place.Y - (unit.poi.go.Need<UnitView>().HeadAbovePlace + AboveHat) * picture, Highest) };
    }

    void ShowName(int index, string name, Vector2 middle)
    {
        if (index == names.Count)
        {
            Label added = Kit.Raw(Object, default, "", nameStyle, TextAlign.Centre, TextFit.Free);
            added.HasMarkup = false;
            names.Add(added);
        }
        names[index].Text = name;
        names[index].Object.LocalPosition = new Vector3(middle.X, middle.Y + NameBelowBar, 0f);
    }
}
