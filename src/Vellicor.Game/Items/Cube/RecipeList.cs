using System.Numerics;

namespace Vellicor.Game;

/// <summary>A list with the names of all things that a workshop can make. Exactly one row is chosen.</summary>
public sealed class RecipeList : Component
{
    const float RowHeight = 50f, RowGap = 6f;

    const float ScrollBarWidth = 16f;

    readonly List<KitButton> rows = [];
    ListPanel list = null!;    // assigned by Build
    Action onRecipeChosen = null!;
    float rowWidth;

    public int ChosenIndex { get; private set; }

    /// <summary>Whether the player is kept from choosing another row, for example while the workshop is busy.</summary>
    public bool IsLocked
    {
        set
        {
            foreach (KitButton row in rows)
                row.IsLocked = value;
        }
    }

    /// <param name="onRecipeChosen">Called when the player has touched a row.</param>
    public static RecipeList Build(SceneObject parent, Rect box, Action onRecipeChosen)
    {
        float rowWidth = box.Width - ScrollBarWidth;
        ListPanel list = Kit.List(parent, box, new Vector2(rowWidth, RowHeight + RowGap));
        RecipeList recipes = list.Object.AddComponent<RecipeList>();
        recipes.list = list;
        recipes.onRecipeChosen = onRecipeChosen;
        recipes.rowWidth = rowWidth;
        return recipes;
    }

    /// <summary>Replaces all rows.</summary>
    /// <param name="chosenIndex">The row that is chosen until the player touches another one.</param>
    public void Fill(IEnumerable<string> titles, int chosenIndex = 0)
    {
        list.Clear();
        rows.Clear();
        foreach (string title in titles)
            AddRow(title);
        list.Reposition();
        HighlightRow(chosenIndex);
        list.ScrollTo(rows[chosenIndex].Object);
    }

    public void SetTitle(int index, string title) => rows[index].Caption!.Text = title;

    public void ChooseRow(int index)
    {
        HighlightRow(index);
        onRecipeChosen();
    }

    void AddRow(string title)
    {
        const float sideMargin = 16f, lowerMargin = 2f;
        var captionBox = new Rect(sideMargin, 0f, rowWidth - 2f * sideMargin, RowHeight - lowerMargin);
        int index = rows.Count;
        KitButton row = KitButton.Build(list.Content, new Rect(0f, 0f, rowWidth, RowHeight), "row", () => OnClick_Row(index));
        row.Caption = Kit.Label(row.Face, captionBox, title, Theme.Value);
        rows.Add(row);
    }

    void OnClick_Row(int index)
    {
        SoundManager.PlayButtonClick();
        ChooseRow(index);
    }

    void HighlightRow(int index)
    {
        ChosenIndex = index;
        for (int i = 0; i < rows.Count; i++)
            rows[i].IsChosen = i == index;
    }
}
