using SkiaSharp;

namespace Vellicor.Art.Tests;

public class IconPictureTests
{
    /// <summary>Icons whose names aren't in a table, because a prefix or an ending changes another icon.</summary>
    static readonly string[] derivedIcons =
        ["ItemIcon/metal helm4_s30", "ItemIcon/excalibur_s50", "ItemIcon/2jewel8", "ItemIcon/2jewel8_a", "ItemIcon/jewel1_a", "SpellIcon2/s_046"];

    /// <summary>Pictures that stand freely, so that nothing of them may reach the edge of their frame.</summary>
    static readonly string[] freeStandingIcons =
    [
        .. IconTable.Icons.Keys.Select(name => $"Icon/{name}"),
        .. ItemIcons.Names.Select(name => $"ItemIcon/{name}"),
        .. SkillIcons.Names,
        .. derivedIcons,
        .. ShopIcons.Names.Select(name => $"ShopIcon/{name}"),
        .. GuildEmblems.Names.Select(name => $"GuildMarkIcon/{name}"),
        .. Flags.Names.Select(name => $"Flag/{name}"),
        .. Effects.Names.SelectMany(name => new[] { $"Effect/{name}/5", $"Effect/{name}/10" }),
    ];

    /// <summary>Pictures that fill their frame.</summary>
    static readonly string[] fullFramePictures =
    [
        .. NineSlices.Names.Select(name => $"Kit/{name}"),
        "Kit/button main pressed", "Kit/row hover", "Kit/button HUD chosen",
        "Icon/logotype", "Icon/logotype line",
        "UIIcon/champion", "SpellIcon2/seaserpentboss", "SpellIcon2/s_095",
        .. UIIcons.Names.Select(name => $"UIIcon/{name}"),
        .. UserPortraits.Names.Select(name => $"UserPortraitIcon/{name}"),
    ];

    /// <summary>The game draws icons on several threads at once.</summary>
    [Fact]
    public void Something_is_drawn_for_the_name_of_each_icon()
    {
        IEnumerable<string> icons = freeStandingIcons.Concat(fullFramePictures);

        IEnumerable<string> invisibleIcons = icons.AsParallel().Where(icon => !IsVisible(icon));

        Assert.Empty(invisibleIcons);
    }

    [Fact]
    public void No_icon_is_cut_off_at_its_frame() => Assert.Empty(freeStandingIcons.AsParallel().Where(ReachesEdgeOfFrame));

    [Theory]
    [InlineData("Kit/button")]                             // without the kind of button
    [InlineData("Kit/no such plate pressed")]
    [InlineData("ItemIcon/sword")]                         // without the quality
    [InlineData("ItemIcon/sword9")]                        // with a quality that doesn't exist
    [InlineData("ItemIcon/no_such_item_s30")]
    [InlineData("Effect/Meteo")]                           // without the frame
    [InlineData("Effect/Meteo/16")]                        // with a frame after the last one
    [InlineData("GuildMarkIcon/Kh_guildCastle_Icon_50")]
    [InlineData("UserPortraitIcon/m_53")]
    public void There_is_no_icon_for_an_unknown_name(string name) => Assert.Null(PictureBook.Find(name));

    static bool IsVisible(string name)
    {
        const byte minAlpha = 60;
        using SKBitmap? pixels = Draw(name);
        return pixels is not null && pixels.Pixels.Any(pixel => pixel.Alpha >= minAlpha);
    }

    static bool ReachesEdgeOfFrame(string name)
    {
        using SKBitmap pixels = Draw(name)!;
        int right = pixels.Width - 1;
        int bottom = pixels.Height - 1;
        for (int x = 0; x <= right; x++)
            if (IsSolid(x, 0) || IsSolid(x, bottom))
                return true;
        for (int y = 0; y <= bottom; y++)
            if (IsSolid(0, y) || IsSolid(right, y))
                return true;
        return false;

        // A halo may reach the edge, but no outline.
        bool IsSolid(int x, int y) => pixels.GetPixel(x, y).Alpha > 170;
    }

    static SKBitmap? Draw(string name)
    {
        try
        {
            using SKImage? image = PictureBook.Find(name)?.Render(1f);
            return image is null ? null : SKBitmap.FromImage(image);
        }
        catch (FormatException exception)
        {
            throw new FormatException($"{name}: {exception.Message}", exception);
        }
    }
}
