namespace Vellicor.Game;

/// <summary>Buttons for the previous and the next page of a list that the server sends in pages, with "2 / 5" between them.</summary>
public sealed class Pager : Component
{
    public const float Height = 56f;

    const float ButtonWidth = 150f;

    KitButton previousButton = null!, nextButton = null!;    // assigned by Build
    Label pageLabel = null!;

    /// <summary>Whether the buttons wait for the answer to a request.</summary>
    public bool IsLocked { set => previousButton.IsLocked = nextButton.IsLocked = value; }

    /// <param name="page">Number of the shown page, from 1 on.</param>
    /// <param name="pages">Number of all pages; 0 when it isn't known.</param>
    public void Show(int page, int pages, bool hasNext)
    {
        bool isPageCountKnown = pages > 0;
        pageLabel.Text = isPageCountKnown ? $"{page} / {pages}" : page.ToNumberFormat();
        previousButton.IsEnabled = page > 1;
        nextButton.IsEnabled = hasNext;
        IsLocked = false;
    }

    public void Show(int page, int pages) => Show(page, Math.Max(1, pages), hasNext: page < pages);

    internal static Pager Build(SceneObject parent, Rect box, Action<int> turnPages)
    {
        SceneObject root = Kit.Container(parent, "pages", box);
        Pager pager = root.AddComponent<Pager>();
        pager.previousButton = Kit.Button(root, new Rect(0f, 0f, ButtonWidth, Height), "이전", () => OnClick_Turn(-1));
        pager.nextButton = Kit.Button(root, new Rect(box.Width - ButtonWidth, 0f, ButtonWidth, Height), "다음", () => OnClick_Turn(1));
        pager.pageLabel = Kit.Label(root, new Rect(ButtonWidth, 0f, box.Width - 2f * ButtonWidth, Height), "", Theme.Value, TextAlign.Centre);
        return pager;

        void OnClick_Turn(int pages)
        {
            SoundManager.PlayButtonClick();
            turnPages(pages);
        }
    }
}

public static partial class Kit
{
    /// <param name="turnPages">Called with −1 to show the previous page, and with 1 to show the next one.</param>
    public static Pager Pager(SceneObject parent, Rect box, Action<int> turnPages) => Game.Pager.Build(parent, box, turnPages);
}
