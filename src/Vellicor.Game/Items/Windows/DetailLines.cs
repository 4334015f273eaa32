using System.Numerics;

namespace Vellicor.Game;

/// <summary>The part of an item's details that lists its stats, or describes what the item is for. Long lists scroll.</summary>
public sealed class DetailLines : Component
{
    const float MaxHeight = 278f, RowPitch = 52f, RowHeight = 50f;

    /// <summary>The distance from the background's edge to the rows.</summary>
    const float RowInset = 8f;

    /// <summary>The distance from the background's upper edge to a description, and from the description to the lower edge.</summary>
    const float TextInset = 16f;

    /// <summary>The distance from the background's left edge to a description, and from the description to the right edge.</summary>
    const float TextSideInset = 24f;

    ListPanel list = null!;    // assigned by Build
    Label descriptionLabel = null!;

    /// <summary>The height of the background, which depends on what is shown.</summary>
    public float Height { get; private set; }

    /// <summary>The number of rows. Rows that were removed in this frame are still children, and don't count.</summary>
    int RowCount => list.Content.Children.Count(child => !child.IsDestroyed);

    /// <summary>Shows a row for each stat of an equipment item, and for its special ability and its enchantment.</summary>
    public void Show(ItemInfo item)
    {
        Clear();
        if (item.IsJewel())
            AddLine("jewel", name: item.tooltip, value: "");
        foreach (ItemStatLine line in ItemStatLine.GetLines(item))
            AddLine(StatIcon.GetIcon(line.Stat, item.itemID), line.Name, value: $"{line.Value} {line.Rating}".TrimEnd());
        if (item.IsRaidItem() && item.itemSpecialAbility != eItemSpecialAbility.None)
            AddLine("star", name: item.DescribeSpecialAbility(), value: "");
        if (item.IsWeapon() && item.HasAbility())
            AddLine("magic", Locale.Text("마법 부여"), value: GetEnchantmentInQualityColor(item));
        SetHeight(RowCount * RowPitch);
    }

    /// <summary>The enchantment's name in the colour of its quality. Labels show a text in this colour up to [-].</summary>
    static string GetEnchantmentInQualityColor(ItemInfo item) => $"{item.GetItemAbilityColor()}{item.GetItemAbilityName()}[-]";

    /// <param name="description">What the item is for, in the player's language.</param>
    public void Show(string description)
    {
        Clear();
        descriptionLabel.Text = description;
        const float insetBeyondRows = TextInset - RowInset;
        SetHeight(descriptionLabel.TextSize.Y + 2f * insetBeyondRows);
    }

    void Clear()
    {
        list.Clear();
        descriptionLabel.Text = "";
    }

    void SetHeight(float contentHeight)
    {
        Height = MathF.Min(contentHeight + 2f * RowInset, MaxHeight);
        list.SetHeight(Height);
        descriptionLabel.Height = Height - 2f * TextInset;
    }

    public static DetailLines Build(SceneObject parent, float x, float width)
    {
        ListPanel list = Kit.List(parent, new Rect(x, 0f, width, MaxHeight), new Vector2(width, RowPitch));
        DetailLines lines = list.Object.AddComponent<DetailLines>();
        lines.list = list;
        var descriptionBox = new Rect(TextSideInset, TextInset, width - 2f * TextSideInset, MaxHeight - 2f * TextInset);
        lines.descriptionLabel = Kit.Label(list.Object, descriptionBox, "", Theme.Body, fit: TextFit.Wrap);
        return lines;
    }

    void AddLine(string icon, string name, string value)
    {
        const float stripeOpacity = 0.07f;
        var box = new Rect(0f, 0f, list.RowWidth, RowHeight);
        ListRow row = Kit.Row(list.Content, box, background: "");
        bool hasStripe = RowCount % 2 == 1;    // every second row is a little lighter
        if (hasStripe)
            Kit.NineSlice(row.Object, box, "drop-down row").Color = Color.White.WithOpacity(stripeOpacity);

        TextStyle style = Theme.Value with { Size = 22f };
        row.AddIcon(icon);
        row.AddTitle(name).Style = style;
        if (value.Length > 0)
            row.AddValue(value).Style = style with { Outline = 3f };
    }
}
