using System.Collections;
using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// Lets a window grow from its centre when it opens, and shrink when it closes. A closing window ignores clicks.
/// When the animation is interrupted, the window gets its full size back.
/// </summary>
public sealed class PopupAnimation : Component
{
    /// <summary>The duration of the animation in seconds.</summary>
    const float PlayTime = 0.3f;

    /// <summary>The buttons and fields that a closing window has disabled.</summary>
    readonly List<TouchTarget> disabledTargets = [];

    SceneObject window = null!;    // Play sets it.

    /// <summary>The centre from which the window grows.</summary>
    Vector2 centre;

    Routine? animation;

    /// <param name="window">The object that is activated when the window opens, and deactivated when it has closed. It can be a parent of the animated
    /// object.</param>
    public void Play(SceneObject window, PopupAnimationType type)
    {
        bool isOpening = type == PopupAnimationType.Open;
        EndAnimation();
        if (isOpening)
            window.SetActive(true);
        else
            DisableTouches();
        this.window = window;
        centre = new Vector2(Object.X, Object.Y) + Size / 2f;
        if (Object.IsActive)
            animation = StartRoutine(coPlay(isOpening));
        else
            window.SetActive(isOpening);
    }

    protected override void OnDeactivate() => EndAnimation();

    IEnumerator coPlay(bool isOpening)
    {
        foreach (float scale in GetScaleOfEachFrame(isOpening))
        {
            Scale(scale);
            yield return null;
        }
        if (isOpening)
            animation = null;
        else
            window.SetActive(false);    // OnDeactivate then ends the animation
    }

    IEnumerable<float> GetScaleOfEachFrame(bool isOpening)
    {
        for (float time = FrameTime; time < PlayTime; time += FrameTime)
        {
            float progress = isOpening ? time / PlayTime : 1f - time / PlayTime;
            yield return Easings.Open(progress);
        }
        float finalScale = isOpening ? 1f : 0f;
        yield return finalScale;
    }

    /// <summary>Ends the animation: the window has its full size and can be used again.</summary>
    void EndAnimation()
    {
        if (animation is not null)
        {
            Scale(1f);
            animation.Stop();
            animation = null;
        }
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

    /// <summary>Scales the window around its centre. The size is read each time, because the window may grow with its text.</summary>
    void Scale(float scale) => Object.ScaleAroundCentre(centre, Size, scale);

    Vector2 Size => Object.GetComponent<Panel>()?.Size ?? new Vector2(Canvas.Width, Canvas.Height);
}
