namespace Vellicor.Game;

/// <summary>The nine places of a formation as they stand on the field, the front on the right.</summary>
public sealed class Position : Component
{
    public const float Size = 3f * Pitch - 6f;
    const float Pitch = PositionItem.Size + 6f;
    const int Rows = 3;

    /// <summary>Seconds from dark to bright.</summary>
    const float PlayTime = 0.5f;

    readonly PositionItem[] positionItem = new PositionItem[Formation.Places];
    Formation formation = null!;    // bound by Build
    float sumTime;

    /// <summary>A hero was chosen, and the places wait for it.</summary>
    public bool IsActiveEffect { get; private set; }

    /// <summary>The first place without a hero.</summary>
    public SceneObject? EmptyPosition => Array.Find(positionItem, item => item.IsEmpty())?.Object;

    public void UpdateInfo()
    {
        for (int place = 0; place < positionItem.Length; place++)
            positionItem[place].SetHero(formation[place]);
    }

    public void SetActiveEffect(bool active)
    {
        (IsActiveEffect, sumTime) = (active, 0f);
        SetBorder(0f);
    }

    /// <param name="touched">Gets the place, 0 to 8.</param>
    internal static Position Build(SceneObject parent, float x, float y, Formation formation, Action<int> touched)
    {
        Position board = Kit.Panel(parent, "board", new Rect(x, y, Size, Size)).Object.Add<Position>();
        board.formation = formation;
        for (int i = 0; i < Formation.Places; i++)
        {
            int place = i;
            board.positionItem[i] = PositionItem.Build(board.Object, (Rows - 1 - i / Rows) * Pitch, i % Rows * Pitch, () => touched(place));
        }
        return board;
    }

    protected override void OnFrame()
    {
        if (!IsActiveEffect)
            return;
        sumTime = (sumTime + FrameTime) % (2f * PlayTime);
        SetBorder(Curves.InOut(1f - MathF.Abs(1f - sumTime / PlayTime)));
    }

    void SetBorder(float alpha)
    {
        foreach (PositionItem item in positionItem)
            item.Border = alpha;
    }
}
