/*
 * Checks how a button's caption style reacts to being disabled and locked. Each test builds a
 * button in a world of its own, switches its states and compares the caption's style with the one
 * BuildButton assigned.
 */
namespace Vellicor.Game.Tests;

public sealed class KitButtonTests : IDisposable
{
    readonly World world = new(typeof(Kit).Assembly);

    public void Dispose() => world.Dispose();

    [Fact]
    public void The_caption_of_a_disabled_button_is_grey_and_as_large_as_before()
    {
        TextStyle style = Theme.Button with { Size = 17f };
        KitButton button = BuildButton(style);

        button.IsEnabled = false;

        Assert.Equal(Theme.Disabled, button.Caption!.Style.Color);
        Assert.Equal(style.Size, button.Caption.Style.Size);
    }

    /// <summary>A button is locked while it waits for an answer of the server.</summary>
    [Fact]
    public void The_caption_of_a_button_that_was_disabled_and_locked_finally_gets_its_own_style_back()
    {
        TextStyle style = Theme.Button with { Size = 17f };
        KitButton button = BuildButton(style);

        // The two states overlap: the button is enabled again while still locked, so the lock is
        // the last to go. The style must survive both changes and not be replaced by a grey one.
        button.IsEnabled = false;
        button.IsLocked = true;
        button.IsEnabled = true;
        button.IsLocked = false;

        Assert.Equal(style, button.Caption!.Style);
    }

    KitButton BuildButton(TextStyle captionStyle)
    {
        KitButton button = Kit.Button(world.Root, new Rect(0f, 0f, 144f, 72f), caption: "Buy", onClicked: null);
        button.BackgroundName = "button price";
        button.Caption!.Style = captionStyle;
        return button;
    }
}
