namespace Vellicor.Game;

/// <summary>A building's name. It stands below the building, and climbs up on it where buttons or faces would cover it.</summary>
sealed class BuildingName : Component
{
    /// <summary>How far it reaches down from the building's foot.</summary>
    public const float Depth = Below + Height;

    const float Below = 8f, Height = 30f, Padding = 12f;

    NameLabel plate = null!;    // bound by Build

    /// <summary>How far it has climbed above faces.</summary>
    float way;

    public Rect BoundsOnLand => plate.BoundsOnLand with { Y = plate.BoundsOnLand.Y - way };

    float MaxWay => Object.GetRequiredComponent<Panel>().Height - Depth;

    /// <param name="foot">The middle of the building's lower edge.</param>
    public static void Build(Panel building, string name, float foot)
    {
        BuildingName made = building.Object.AddComponent<BuildingName>();
        made.plate = new NameLabel(building.Object, Below, Height, Padding, Theme.IconCaption) { Text = name };
        float edge = (WorldMap.viewArea.Width - made.plate.Width) / 2f - Padding;
        made.plate.CentreAt(Math.Clamp(foot, -edge, edge) - foot);
    }

    /// <summary>It stays below where the whole building is covered.</summary>
    public void AvoidFaces(List<Rect> faces)
    {
        for (way = 0f; way <= MaxWay; way += Depth)
            if (!faces.Exists(BoundsOnLand.Overlaps))
                return;
        way = 0f;
    }

    protected override void OnFrame() => plate.MoveAboveButtons(WorldMapUI.BottomButtonsY, MaxWay, way);
}
