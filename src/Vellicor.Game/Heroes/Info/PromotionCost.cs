using System.Numerics;

namespace Vellicor.Game;

/// <summary>One of the things that a promotion takes: how much the player has, how much it needs. A touch leads to where it is sold.</summary>
sealed class PromotionCost : Component
{
    public const float Height = 80f;

    ItemCell cell = null!;    // bound by Build
    Label need = null!;

    public void Show(CellContent content, string amount, bool isShort)
    {
        cell.Show(content);
        need.Text = amount;
        need.Style = Look.Amount with { Color = isShort ? Look.Short : Color.White };
    }

    public void Show(ItemInfo item, int count) => Show(
        item.ToCell() with { Count = InventoryManager.Instance.GetItemCount(item).ToNumberFormat() },
        $"x{count}", !InventoryManager.Instance.IsEnoughItem(item, count));

    internal static PromotionCost Build(SceneObject parent, Vector2 place, float width, Action buy)
    {
        Panel panel = Kit.Panel(parent, "cost", new Rect(place.X, place.Y, width, Height));
        PromotionCost cost = panel.Object.Add<PromotionCost>();
        cost.cell = Kit.Cell(panel.Object, 0f, 0f, Height, buy, hasGradeFrame: true);
        cost.need = Kit.Raw(panel.Object, new Rect(Height + 10f, 0f, width - Height - 10f, Height), "", Look.Amount);
        return cost;
    }
}
