namespace Vellicor.Game;

/// <summary>Marks a building as long as something waits there.</summary>
sealed class PlaceMark : Component
{
    Badge mark = null!;    // bound by Build
    Func<bool> isNews = null!;

    internal static void Build(Panel building, Func<bool> isNews)
    {
        PlaceMark made = building.Object.Add<PlaceMark>();
        (made.mark, made.isNews) = (Kit.Badge(building.Object, new(building.Width / 2f, -building.Height * building.Pivot.Y * 0.75f)), isNews);    // above may stand a neighbour's name
    }

    protected override void OnActivate() => Refresh();

    protected override void OnFixedStep()
    {
        if (World.Every(60))
            Refresh();
    }

    void Refresh() => mark?.Show(isNews());
}
