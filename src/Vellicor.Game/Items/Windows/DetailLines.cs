using System.Numerics;

namespace Vellicor.Game;

/// <summary>The item's stats, one below the other, or what it is for.</summary>
public sealed class DetailLines : Component
{
    const float MaxHeight = 278f, Pitch = 52f, RowHeight = 50f, Inset = 8f, TextInset = 16f;

    ListPanel list = null!;    // bound by Build
    Label text = null!;

    /// <summary>As high as what it shows; from six lines on it scrolls.</summary>
    public float Height { get; private set; }

    public void Show(ItemInfo item)
    {
        Show("");
        if (item.IsJewel())
            AddLine("jewel", item.tooltip, "");
        foreach (ItemStatLine line in ItemStatLine.Of(item))
            AddLine(StatIcon.Of(line.Stat, item.itemID), line.Name, $"{line.Value} {line.Rating}".TrimEnd());
        if (item.IsRaidItem() && item.itemSpecialAbility != eItemSpecialAbility.None)
            AddLine("star", item.GetItemSpecialAbilityInfo(), "");
        if (item.IsWeapon() && item.HasAbilityItem())
            AddLine("magic", Locale.Text("마법 부여"), $"{item.GetItemAbilityColor()}{item.GetItemAbilityName()}[-]");
        SetHeight(list.Content.Children.Count(child => !child.IsDestroyed) * Pitch);
    }

    /// <param name="description">Already translated.</param>
    public void Show(string description)
    {
        list.Clear();
        text.Text = description;
        SetHeight(text.TextSize.Y + 2f * (TextInset - Inset));
    }

    void SetHeight(float inside)
    {
        Height = MathF.Min(inside + 2f * Inset, MaxHeight);
        list.SetHeight(Height);
        text.Height = Height - 2f * TextInset;
    }

    public static DetailLines Build(SceneObject parent, float x, float width)
    {
        ListPanel list = Kit.List(parent, new Rect(x, 0f, width, MaxHeight), new Vector2(width, Pitch));
        DetailLines lines = list.Object.AddComponent<DetailLines>();
        lines.list = list;
        lines.text = Kit.Label(list.Object, new Rect(24f, TextInset, width - 48f, MaxHeight - 2f * TextInset), "", Theme.Body, fit: TextFit.Wrap);
        return lines;
    }

    void AddLine(string icon, string name, string value)
    {
        const float stripeOpacity = 0.07f;
        var box = new Rect(0f, 0f, list.RowWidth, RowHeight);
        ListRow row = Kit.Row(list.Content, box, background: "");
        int rowCount = list.Content.Children.Count(child => !child.IsDestroyed);
        bool hasStripe = rowCount % 2 == 1;    // every second row is a little lighter
        if (hasStripe)
            Kit.NineSlice(row.Object, box, "drop-down row").Color = Color.White.WithOpacity(stripeOpacity);

        TextStyle style = Theme.Value with { Size = 22f };
        row.AddIcon(icon);
        row.AddTitle(name).Style = style;
        if (value.Length > 0)
            row.AddValue(value).Style = style with { Outline = 3f };
    }
}
