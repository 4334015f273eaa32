namespace Vellicor.Game;

/// <summary>
/// Does what a button is for again and again while it is held, faster and faster. The release that ends this does nothing more. A hold that a mark has
/// led to ends with the mark.
/// </summary>
public sealed class HeldRepeat : Component
{
    const float FirstDelay = 2f / 3f, MinDelay = 0.05f;

    Button button = null!;    // bound by Add
    Func<bool> repeatedAction = null!;
    float heldTime, sinceLast;
    bool hasRepeated, hasEnded, wasMarked;

    /// <param name="act">A click does it once. False ends the hold; a button that looks disabled by then doesn't.</param>
    public static void Add(KitButton button, Func<bool> act)
    {
        HeldRepeat repeat = button.Object.AddComponent<HeldRepeat>();
        (repeat.button, repeat.repeatedAction) = (button.Button, act);
        button.Clicked = repeat.OnClick;
        button.AllowsRapidTouches = button.Object.GetComponent<PriceButton>() is { Asset: eAssetType.Silver };    // which is earned and spent all the time
    }

    void OnClick()
    {
        if (hasRepeated)
            return;
        SoundManager.PlayButtonClick();
        repeatedAction();
    }

    protected override void OnFixedStep()
    {
        if (!button.IsPressed)
        {
            if (heldTime > 0f)
                (heldTime, sinceLast, hasRepeated, hasEnded) = (0f, 0f, false, false);
            return;
        }
        if (heldTime == 0f)
            wasMarked = IsMarked;
        heldTime += World.DeltaTime;
        sinceLast += World.DeltaTime;
        if (hasEnded || button.IsLocked || sinceLast < Math.Max(FirstDelay - 0.5f * Math.Max(heldTime - FirstDelay, 0f), MinDelay))
            return;
        sinceLast = 0f;
        hasRepeated = true;
        hasEnded = wasMarked && !IsMarked || !repeatedAction();
    }

    bool IsMarked => Object.GetComponent<Mark>() is { IsShown: true };
}
