using System.Collections;
using System.Numerics;

namespace Vellicor.Game;

/// <summary>One counter of an asset bar. Its amount rolls to the new value.</summary>
public sealed class AssetItem : Component
{
    const float Height = 40f, NarrowWidth = 130f;

    /// <summary>The amount rolls so long, with a new text so often: digits that change faster can't be read.</summary>
    const float RollTime = 0.5f, DigitTime = 0.05f;

    Sprite plate = null!, icon = null!;    // bound by Build
    Panel panel = null!;
    Label amount = null!;
    eAssetType asset;
    ItemInfo? item;
    Routine? ieUpdateAsset;

    /// <summary>Item for the counter of an item.</summary>
    public eAssetType GetAssetType() => asset;
    public ItemInfo? GetItem() => item;

    /// <summary>Where gained assets fly to, and what a tooltip points at.</summary>
    public SceneObject IconObject => icon.Object;

    public static AssetItem Build(SceneObject bar)
    {
        Panel panel = Kit.Panel(bar, "counter", default);
        AssetItem item = panel.Object.AddComponent<AssetItem>();
        item.panel = panel;
        item.plate = Kit.NineSlice(panel.Object, default, "counter");
        item.amount = Kit.Label(panel.Object, default, "", Theme.Amount, TextAlign.Right);
        item.icon = Kit.Icon(panel.Object, default, atlas: null, "");
        panel.Object.AddComponent<Button>().Clicked = item.OnClick_Info;
        return item;
    }

    public void Init(eAssetType asset)
    {
        this.asset = asset;
        icon.SetPicture(Util.GetAssetAtlas(asset), Util.GetAssetSprite(asset));
        JustUpdate();
    }

    public void Init(ItemInfo item)
    {
        (asset, this.item) = (eAssetType.Item, item);
        icon.SetPicture(item.GetAtlas(), item.GetTransparentSprite());
        JustUpdate();
    }

    /// <summary>Takes its place on the bar; the more counters, the narrower they are.</summary>
    public void Place(float x, float y, float width)
    {
        float size = width < NarrowWidth ? 34f : Height;
        Object.LocalPosition = new Vector3(x, y, 0f);
        panel.Size = plate.Size = new Vector2(width, Height);
        icon.Size = new Vector2(size);
        icon.Object.LocalPosition = new Vector3(-1f, (Height - size) / 2f, 0f);
        amount.Object.X = size - 4f;
        amount.Size = new Vector2(width - size - 8f, Height - 2f);
        amount.Style = Theme.Amount with { Size = width < NarrowWidth ? 20f : 22f };
    }

    /// <summary>Rolls from what it was to what it is. A raid keeps the old number.</summary>
    public void UpdateAssetAmount(long prevAmount)
    {
        if (!GameManager.Instance.Kind.Has(eBattleTrait.Messages))
            return;
        ieUpdateAsset?.Stop();
        if (Object.IsActive)
            ieUpdateAsset = StartRoutine(coUpdateAsset(prevAmount));
        else
            JustUpdate();
    }

    /// <summary>A number that was rolling when the bar was hidden has come to its end meanwhile.</summary>
    protected override void OnActivate()
    {
        if (amount is not null)
            JustUpdate();
    }

    public void JustUpdate() => amount.Text = TextOf(CurrentAmount());

    public void OnClick_Info()
    {
        SoundManager.PlayButtonClick();
        bool isTicket = UserData.IsTicket(asset);
        if (item is null && !isTicket && CharacterInventoryUI.Instance.IsShow())
            return;
        string text = item?.GetItemTooltipWithTitle()
            ?? $"{Util.GetAssetToolTipString(asset)}\r\n[sub]{(isTicket ? amount.Text : CurrentAmount().ToNumberFormat())}[/sub]";
        ToolTip.Instance.Show(IconObject, text);
    }

    IEnumerator coUpdateAsset(long prevAmount)
    {
        long curAmount = CurrentAmount();
        float nextDigit = 0f;
        for (float sumTime = 0f; sumTime < RollTime; sumTime += FrameTime)
        {
            if (sumTime >= nextDigit)
            {
                amount.Text = TextOf(prevAmount + Util.ToLong(Easings.Out(sumTime / RollTime) * (curAmount - prevAmount)));
                nextDigit += DigitTime;
            }
            yield return null;
        }
        JustUpdate();
    }

    long CurrentAmount() => item is null ? DataManager.Instance.GetAssetAmount(asset) : InventoryManager.Instance.GetItemCount(item);

    string TextOf(long amount) => AssetText.GetShort(asset, amount);
}
