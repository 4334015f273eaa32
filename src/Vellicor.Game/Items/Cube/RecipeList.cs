using System.Numerics;

namespace Vellicor.Game;

/// <summary>What a workshop can make, a line each; one of them is chosen.</summary>
public sealed class RecipeList : Component
{
    const float RowHeight = 50f, Inset = 16f;

    readonly List<KitButton> rows = [];
    ListPanel list = null!;    // bound by Build
    Action changed = null!;
    float width;

    public int ChosenIndex { get; private set; }

    /// <summary>No other one can be chosen for now.</summary>
    public bool IsLocked
    {
        set
        {
            foreach (KitButton row in rows)
                row.IsLocked = value;
        }
    }

    /// <param name="changed">The player chose another one.</param>
    public static RecipeList Build(SceneObject parent, Rect box, Action changed)
    {
        ListPanel list = Kit.List(parent, box, new Vector2(box.Width - Inset, RowHeight + 6f));
        RecipeList recipes = list.Object.AddComponent<RecipeList>();
        (recipes.list, recipes.changed, recipes.width) = (list, changed, box.Width - Inset);
        return recipes;
    }

    /// <param name="chosen">To begin with.</param>
    public void Fill(IEnumerable<string> titles, int chosen = 0)
    {
        list.Clear();
        rows.Clear();
        foreach (string title in titles)
            AddRow(title);
        list.Reposition();
        Mark(chosen);
        list.ScrollTo(rows[chosen].Object);
    }

    public void SetTitle(int index, string title) => rows[index].Caption!.Text = title;

    public void Choose(int index)
    {
        Mark(index);
        changed();
    }

    void AddRow(string title)
    {
        int index = rows.Count;
        KitButton row = KitButton.Build(list.Content, new Rect(0f, 0f, width, RowHeight), "row", () =>
        {
            SoundManager.PlayButtonClick();
            Choose(index);
        });
        row.Caption = Kit.Label(row.Content, new Rect(16f, 0f, width - 32f, RowHeight - 2f), title, Theme.Value);
        rows.Add(row);
    }

    void Mark(int index)
    {
        ChosenIndex = index;
        for (int i = 0; i < rows.Count; i++)
            rows[i].IsChosen = i == index;
    }
}
