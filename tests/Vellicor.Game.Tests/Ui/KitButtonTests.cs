namespace Vellicor.Game.Tests;

public class KitButtonTests
{
    [Fact]
    public void A_caption_is_greyed_out_with_its_button_and_gets_its_own_style_back()
    {
        using var world = new World(typeof(Kit).Assembly);
        KitButton button = Kit.Button(world.Root, new Rect(0f, 0f, 144f, 72f), caption: "", onClicked: null);
        button.BackgroundName = "button price";
        TextStyle ownStyle = Theme.Button with { Size = 17f };
        button.Caption!.Style = ownStyle;

        button.IsEnabled = false;
        Assert.Equal((17f, Theme.Disabled), (button.Caption.Style.Size, button.Caption.Style.Color));

        button.IsLocked = true;
        button.IsEnabled = true;
        button.IsLocked = false;
        Assert.Equal(ownStyle, button.Caption.Style);
    }
}
