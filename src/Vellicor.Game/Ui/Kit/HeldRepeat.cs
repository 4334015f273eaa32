namespace Vellicor.Game;

/// <summary>
/// Does what a button is for again and again while it is held, faster and faster. The release that ends this does nothing more. A hold that a mark has
/// led to ends with the mark.
/// </summary>
public sealed class HeldRepeat : Component
{
    const float FirstDelay = 2f / 3f, LeastDelay = 0.05f;

    Button button = null!;    // bound by Add
    Func<bool> act = null!;
    float heldTime, sinceLast;
    bool hasRepeated, isOver, wasMarked;

    /// <param name="act">A click does it once. False ends the hold; a button that looks disabled by then doesn't.</param>
    public static void Add(KitButton button, Func<bool> act)
    {
        HeldRepeat repeat = button.Object.Add<HeldRepeat>();
        (repeat.button, repeat.act) = (button.Button, act);
        button.Clicked = repeat.OnClick;
        button.IsQuick = button.Object.Get<PriceButton>() is { Asset: eAssetType.Silver };    // which is earned and spent all the time
    }

    void OnClick()
    {
        if (hasRepeated)
            return;
        SoundManager.PlayButtonClick();
        act();
    }

    protected override void OnFixedStep()
    {
        bool isMarked = Object.Get<Mark>() is { IsShown: true };
        if (!button.IsHeld)
        {
            wasMarked = isMarked;
            (heldTime, sinceLast, hasRepeated, isOver) = (0f, 0f, false, false);
            return;
        }
        heldTime += World.DeltaTime;
        sinceLast += World.DeltaTime;
        if (isOver || button.IsLocked || sinceLast < Math.Max(FirstDelay - 0.5f * Math.Max(heldTime - FirstDelay, 0f), LeastDelay))
            return;
        sinceLast = 0f;
        hasRepeated = true;
        isOver = wasMarked && !isMarked || !act();
    }
}
