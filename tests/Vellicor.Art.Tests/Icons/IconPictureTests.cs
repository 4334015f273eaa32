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

    [Fact]
    public void Every_name_is_drawn_on_any_thread()
    {
        IEnumerable<string> allNames = freeStandingIcons.Concat(fullFramePictures);
        Assert.Empty(allNames.AsParallel().Where(name => !IsVisible(name)));
    }

    [Fact]
    public void No_icon_is_cut_off_at_its_frame() => Assert.Empty(freeStandingIcons.AsParallel().Where(ReachesEdgeOfFrame));

    [Theory]
    [InlineData("Kit/button")]
    [InlineData("Kit/no such plate pressed")]
    [InlineData("ItemIcon/sword")]
    [InlineData("ItemIcon/sword9")]
    [InlineData("ItemIcon/no_such_item_s30")]
    [InlineData("Effect/Meteo")]
    [InlineData("Effect/Meteo/16")]
    [InlineData("GuildMarkIcon/Kh_guildCastle_Icon_50")]
    [InlineData("UserPortraitIcon/m_53")]
    public void Unknown_names_give_nothing(string name) => Assert.Null(PictureBook.Find(name));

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
