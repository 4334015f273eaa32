using System.Collections;
using System.Numerics;

namespace Vellicor.Game;

public enum PopupAnimationType
{
    Open = 0,
    Close = 1,
}

/// <summary>
/// Lets a window grow out of its middle when it opens, and shrink back when it closes. From the moment it closes it takes no
/// touches. Whatever cuts the motion short, the window is left whole.
/// </summary>
public sealed class PopupAnimation : Component
{
    const float PlayTime = 0.3f;

    readonly List<TouchTarget> disabledTargets = [];
    SceneObject window = null!;    // bound by Play
    Vector2 middle;
    Routine? playing;

    /// <param name="window">What is switched on and off; the component's own object is what grows.</param>
    public void Play(SceneObject window, PopupAnimationType type)
    {
        bool opens = type == PopupAnimationType.Open;
        ShowAtFullSize();
        if (opens)
            window.SetActive(true);
        else
            DisableTouches();
        (this.window, middle) = (window, new Vector2(Object.X, Object.Y) + Size / 2f);
        if (Object.IsActive)
            playing = StartRoutine(coPlay(opens));
        else
            window.SetActive(opens);
    }

    protected override void OnDeactivate() => ShowAtFullSize();

    IEnumerator coPlay(bool opens)
    {
        for (float time = FrameTime; time < PlayTime; time += FrameTime)
        {
            Scale(Easings.Open(opens ? time / PlayTime : 1f - time / PlayTime));
            yield return null;
        }
        Scale(opens ? 1f : 0f);
        yield return null;
        if (opens)
            playing = null;
        else
            window.SetActive(false);
    }

    /// <summary>Back to full size in its place, open to touches.</summary>
    void ShowAtFullSize()
    {
        if (playing is not null)
            Scale(1f);
        playing?.Stop();
        playing = null;
        foreach (TouchTarget target in disabledTargets)
            target.IsTouchable = true;
        disabledTargets.Clear();
    }

    void DisableTouches()
    {
        disabledTargets.AddRange(window.GetComponentsInChildren<TouchTarget>().Where(target => target.IsTouchable));
        foreach (TouchTarget target in disabledTargets)
            target.IsTouchable = false;
    }

    /// <summary>Around the middle, also when the window has grown with its text meanwhile.</summary>
    void Scale(float scale) => Object.ScaleAroundCentre(middle, Size, scale);

    Vector2 Size => Object.GetComponent<Panel>()?.Size ?? new Vector2(Canvas.Width, Canvas.Height);
}
