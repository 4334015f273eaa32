using SkiaSharp;

namespace Vellicor.Art.Tests;

public class IconPictureTests
{
    /// <summary>Names that are put together from others.</summary>
    static readonly string[] combined = ["ItemIcon/metal helm4_s30", "ItemIcon/excalibur_s50", "ItemIcon/2jewel8", "ItemIcon/2jewel8_a", "ItemIcon/jewel1_a", "SpellIcon2/s_046"];

    static readonly string[] icons =
    [
        .. IconTable.Icons.Keys.Select(name => $"Icon/{name}"), .. ItemIcons.Names.Select(name => $"ItemIcon/{name}"), .. SkillIcons.Names, .. combined,
        .. ShopIcons.Names.Select(name => $"ShopIcon/{name}"), .. GuildEmblems.Names.Select(name => $"GuildMarkIcon/{name}"), .. Flags.Names.Select(name => $"Flag/{name}"),
        .. Effects.Names.SelectMany(name => new[] { $"Effect/{name}/5", $"Effect/{name}/10" }),
    ];

    static readonly string[] others =
    [
        .. NineSlices.Names.Select(name => $"Kit/{name}"), "Kit/button main pressed", "Kit/row hover", "Kit/button HUD chosen", "Icon/logotype", "Icon/logotype line",
        "UIIcon/champion", "SpellIcon2/seaserpentboss", "SpellIcon2/s_095",
        .. UIIcons.Names.Select(name => $"UIIcon/{name}"), .. UserPortraits.Names.Select(name => $"UserPortraitIcon/{name}"),
    ];

    [Fact]
    public void Every_name_is_drawn_on_any_thread() =>
        Assert.Empty(icons.Concat(others).AsParallel().Where(name => Draw(name) is not { } pixels || pixels.Pixels.All(pixel => pixel.Alpha < 60)));

    [Fact]
    public void No_icon_is_cut_off_at_its_frame() => Assert.Empty(icons.AsParallel().Where(ReachesItsFrame));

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

    static bool ReachesItsFrame(string name)
    {
        using SKBitmap pixels = Draw(name)!;
        int right = pixels.Width - 1, bottom = pixels.Height - 1;
        for (int x = 0; x <= right; x++)
            for (int y = 0; y <= bottom; y += x == 0 || x == right ? 1 : bottom)
                if (pixels.GetPixel(x, y).Alpha > 170)
                    return true;
        return false;
    }

    static SKBitmap? Draw(string name)
    {
        using SKImage? image = PictureBook.Find(name)?.Render(1f);
        return image is null ? null : SKBitmap.FromImage(image);
    }
}
