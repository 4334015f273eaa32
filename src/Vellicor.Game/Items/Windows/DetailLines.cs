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
        float width = list.RowWidth;
        Panel row = Kit.Panel(list.Content, "line", new Rect(0f, 0f, width, RowHeight));
        row.CanBeCulled = true;
        if (list.Content.Children.Count(child => !child.IsDestroyed) % 2 == 1)
            Kit.NineSlice(row.Object, row.Box, "drop-down row").Color = Color.White.WithOpacity(0.07f);
        Kit.Icon(row.Object, new Rect(12f, 10f, 30f, 30f), icon);
        TextStyle style = Theme.Value with { Size = 22f };
        float nameWidth = value.Length > 0 ? 220f : width - 66f;
        Kit.Label(row.Object, new Rect(54f, 0f, nameWidth, RowHeight - 2f), name, style);
        Kit.Label(row.Object, new Rect(54f + nameWidth, 0f, width - nameWidth - 66f, RowHeight - 2f), value, style with { Outline = 3f }, TextAlign.Right);
    }
}
