namespace Vellicor.Game;

/// <summary>Turns the pages of a list that the server sends in parts: back, "2 / 5", on.</summary>
public sealed class Pager : Component
{
    public const float Height = 56f;

    const float ButtonWidth = 150f;

    KitButton prev = null!, next = null!;    // bound by Build
    Label place = null!;

    /// <summary>A page is on its way.</summary>
    public bool IsLocked { set => prev.IsLocked = next.IsLocked = value; }

    /// <param name="page">From 1 on.</param>
    /// <param name="pages">0 when nobody knows; then the caller says whether there is a next one.</param>
    public void Show(int page, int pages, bool hasNext)
    {
        place.Text = pages > 0 ? $"{page} / {pages}" : page.ToNumberFormat();
        (prev.IsEnabled, next.IsEnabled) = (page > 1, hasNext);
        IsLocked = false;
    }

    public void Show(int page, int pages) => Show(page, Math.Max(1, pages), page < pages);

    internal static Pager Build(SceneObject parent, Rect box, Action<int> turn)
    {
        SceneObject place = Kit.Container(parent, "pages", box);
        Pager pager = place.AddComponent<Pager>();
        pager.prev = Kit.Button(place, new Rect(0f, 0f, ButtonWidth, Height), "이전", () => Turn(-1));
        pager.next = Kit.Button(place, new Rect(box.Width - ButtonWidth, 0f, ButtonWidth, Height), "다음", () => Turn(1));
        pager.place = Kit.Label(place, new Rect(ButtonWidth, 0f, box.Width - 2f * ButtonWidth, Height), "", Theme.Value, TextAlign.Centre);
        return pager;

        void Turn(int by)
        {
            SoundManager.PlayButtonClick();
            turn(by);
        }
    }
}

public static partial class Kit
{
    /// <param name="turn">Told by how many pages: −1 or 1.</param>
    public static Pager Pager(SceneObject parent, Rect box, Action<int> turn) => Game.Pager.Build(parent, box, turn);
}
