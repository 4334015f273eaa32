using System.Numerics;

namespace Vellicor.Game;

/// <summary>The formation of a guild on the screen: twenty positions with the members' heroes, and the members' names below them.</summary>
sealed class FormationBoard : Component
{
    public const float Width = Columns * PitchX - Gap, Height = Rows * PitchY;

    const int Rows = 5, Columns = GuildFormation.PositionCount / Rows;
    const float Gap = 8f, NameHeight = 28f;
    const float PitchX = PositionCell.Size + Gap, PitchY = PositionCell.Size + NameHeight;

    static readonly TextStyle nameStyle = Theme.IconCaption with { Size = 15f };

    readonly Label[] nameLabels = new Label[GuildFormation.PositionCount];

    /// <summary>The widget with the positions and the heroes on them.</summary>
    PositionBoard positions = null!;    // assigned by Build

    public GuildFormation Formation { get; } = new();

    /// <summary>Whether the positions flash, because the player has chosen a member and now has to choose a position.</summary>
    public bool IsChoosingPosition { get => positions.IsChoosingPosition; set => positions.SetChoosingPosition(value); }

    /// <summary>Updates the heroes and names on the screen after <see cref="Formation"/> was changed.</summary>
    public void ShowFormation()
    {
        positions.UpdateHeroes();
        for (int i = 0; i < nameLabels.Length; i++)
            nameLabels[i].Text = Formation[i]?.nickname ?? "";
    }

    /// <summary>The index of the position at a point of the canvas, or −1 if there is none.</summary>
    public int FindPosition(Vector2 point) => positions.FindPosition(point);

    /// <param name="onTouched">Called with the index of a touched position.</param>
    public static FormationBoard Build(SceneObject parent, float x, float y, Action<int> onTouched)
    {
        FormationBoard board = Kit.Container(parent, "formation", new Rect(x, y, Width, Height)).AddComponent<FormationBoard>();
        board.positions = PositionBoard.Build(
            board.Object,
            box: new Rect(0f, 0f, Width, Height),
            positionCount: GuildFormation.PositionCount,
            pitch: new Vector2(PitchX, PitchY),
            getHero: position => board.Formation[position]?.hero,
            onTouched);

        for (int i = 0; i < GuildFormation.PositionCount; i++)
            board.nameLabels[i] = board.BuildNameLabel(i);
        return board;
    }

    /// <summary>Builds the name below a position. The positions are counted from top to bottom, beginning with the column on the right.</summary>
    Label BuildNameLabel(int position)
    {
        const float overhang = 3f, textHeight = 22f;

        int columnFromRight = position / Rows;
        int column = Columns - 1 - columnFromRight;
        int row = position % Rows;
        float heroLeft = column * PitchX;
        float heroBottom = row * PitchY + PositionCell.Size;
        var box = new Rect(heroLeft - overhang, heroBottom, PositionCell.Size + 2f * overhang, textHeight);
        Label name = Kit.Label(Object, box, "", nameStyle, TextAlign.Centre);
        name.HasMarkup = false;    // players choose their names
        return name;
    }
}
