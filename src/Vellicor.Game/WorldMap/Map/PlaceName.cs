namespace Vellicor.Game;

/// <summary>A building's name. It stands below the building, and climbs up on it where buttons would cover it.</summary>
sealed class PlaceName : Component
{
    /// <summary>How far it reaches down from the building's foot.</summary>
    public const float Depth = Below + Height;

    const float Below = 8f, Height = 30f, Padding = 12f;

    NamePlate plate = null!;    // bound by Build

    public Rect Room => plate.Room;

    /// <param name="foot">The middle of the building's lower edge.</param>
    public static void Build(Panel building, string name, float foot)
    {
        PlaceName made = building.Object.Add<PlaceName>();
        made.plate = new NamePlate(building.Object, Below, Height, Padding, Look.IconCaption) { Text = name };
        float edge = (WorldMap.view.Width - made.plate.Width) / 2f - Padding;
        made.plate.MoveTo(Math.Clamp(foot, -edge, edge) - foot);
    }

    protected override void OnFrame() => plate.StayAbove(WorldMapUI.BottomY, Object.Need<Panel>().Height - Depth);
}
