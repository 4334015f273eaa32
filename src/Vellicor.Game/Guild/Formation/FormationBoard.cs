using System.Numerics;

namespace Vellicor.Game;

/// <summary>The twenty places of a guild's formation, with the members' names below their heroes.</summary>
sealed class FormationBoard : Component
{
    public const float Width = Columns * PitchX - Gap, Height = Rows * PitchY;

    const int Rows = 5, Columns = GuildFormation.PositionCount / Rows;
    const float Gap = 8f, PitchX = PositionItem.Size + Gap, PitchY = PositionItem.Size + 28f;

    static readonly TextStyle nameStyle = Theme.IconCaption with { Size = 15f };

    readonly Label[] names = new Label[GuildFormation.PositionCount];
    Position places = null!;    // bound by Build

    public GuildFormation Formation { get; } = new();

    /// <summary>Somebody was chosen, and the places wait to be touched.</summary>
    public bool IsChoosingPosition { get => places.IsWaitingForHero; set => places.SetWaitingForHero(value); }

    public void UpdateInfo()
    {
        places.UpdateInfo();
        for (int i = 0; i < names.Length; i++)
            names[i].Text = Formation[i]?.nickname ?? "";
    }

    /// <summary>The place below a point of the canvas; −1 when there is none.</summary>
    public int FindPosition(Vector2 point) => places.FindSlot(point);

    /// <param name="touched">Gets the place.</param>
    public static FormationBoard Build(SceneObject parent, float x, float y, Action<int> touched)
    {
        FormationBoard board = Kit.Container(parent, "formation", new Rect(x, y, Width, Height)).AddComponent<FormationBoard>();
        board.places = Position.Build(board.Object, new Rect(0f, 0f, Width, Height), GuildFormation.PositionCount,
            new Vector2(PitchX, PitchY), place => board.Formation[place]?.hero, touched);
        for (int i = 0; i < GuildFormation.PositionCount; i++)
        {
            var box = new Rect((Columns - 1 - i / Rows) * PitchX - 3f, i % Rows * PitchY + PositionItem.Size, PositionItem.Size + 6f, 22f);
            board.names[i] = Kit.Label(board.Object, box, "", nameStyle, TextAlign.Centre);
            board.names[i].HasMarkup = false;
        }
        return board;
    }
}
