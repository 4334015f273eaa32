using System.Collections;
using System.Numerics;

namespace Vellicor.Game;

/// <summary>A counter on an asset bar. When the amount changes, the number counts up or down to the new value.</summary>
public sealed class AssetCounter : Component
{
    const float Height = 40f;

    /// <summary>Counters that are narrower than this have a smaller icon and smaller digits.</summary>
    const float NarrowWidth = 130f;

    /// <summary>Seconds in which the number counts to a new amount.</summary>
    const float CountTime = 0.5f;

    /// <summary>Seconds between two changes of the number while it counts. Faster changes couldn't be read.</summary>
    const float SecondsBetweenTexts = 0.05f;

    // Build assigns this field and those below it, down to the empty line. Afterwards, none of them is null.
    Panel panel = null!;
    Sprite background = null!;
    Sprite icon = null!;
    Label amountLabel = null!;

    eAssetType assetType;
    ItemInfo? item;
    Routine? counting;

    /// <summary>The asset that is counted; <see cref="eAssetType.Item"/> when the counter belongs to an item.</summary>
    public eAssetType GetAssetType() => assetType;

    /// <summary>The item that is counted; null when the counter belongs to an asset.</summary>
    public ItemInfo? GetItem() => item;

    /// <summary>The icon. Coins fly to it, and tooltips point at it.</summary>
    public SceneObject IconObject => icon.Object;

    public static AssetCounter Build(SceneObject bar)
    {
        Rect boxSetLater = default;
        Panel panel = Kit.Panel(bar, "counter", boxSetLater);
        AssetCounter counter = panel.Object.AddComponent<AssetCounter>();
        counter.panel = panel;
        counter.background = Kit.NineSlice(panel.Object, boxSetLater, "counter");
        counter.amountLabel = Kit.Label(panel.Object, boxSetLater, "", Theme.Amount, TextAlign.Right);
        counter.icon = Kit.Icon(panel.Object, boxSetLater, atlas: null, "");
        panel.Object.AddComponent<Button>().Clicked = counter.OnClick_Counter;
        return counter;
    }

    public void Init(eAssetType asset)
    {
        assetType = asset;
        icon.SetPicture(Util.GetAssetAtlas(asset), Util.GetAssetSprite(asset));
        ShowCurrentAmount();
    }

    public void Init(ItemInfo item)
    {
        assetType = eAssetType.Item;
        this.item = item;
        icon.SetPicture(item.GetAtlas(), item.GetTransparentSprite());
        ShowCurrentAmount();
    }

    public void SetBounds(float x, float y, float width)
    {
        const float iconX = -1f, overlapWithIcon = 4f, sideMargins = 8f, bottomMargin = 2f;
        (float iconSize, float letterSize) = width < NarrowWidth ? (34f, 20f) : (Height, 22f);
        Object.LocalPosition = new Vector3(x, y, 0f);
        panel.Size = new Vector2(width, Height);
        background.Size = panel.Size;

        icon.Size = new Vector2(iconSize);
        icon.Object.LocalPosition = new Vector3(iconX, (Height - iconSize) / 2f, 0f);

        amountLabel.Object.X = iconSize - overlapWithIcon;
        amountLabel.Size = new Vector2(width - iconSize - sideMargins, Height - bottomMargin);
        amountLabel.Style = Theme.Amount with { Size = letterSize };
    }

    /// <summary>Lets the number count from the previous amount to the current one. Does nothing during raids.</summary>
    public void CountToCurrentAmount(long previousAmount)
    {
        bool isMainScreenHidden = !GameManager.Instance.Kind.Has(eBattleTrait.UsualScreen);
        if (isMainScreenHidden)
            return;
        counting?.Stop();
        if (Object.IsActive)
            counting = StartRoutine(coCountToCurrentAmount(previousAmount));
        else
            ShowCurrentAmount();
    }

    /// <summary>Shows the current amount when the bar appears again. The number may have been counting when the bar was hidden.</summary>
    protected override void OnActivate()
    {
        if (amountLabel is not null)
            ShowCurrentAmount();
    }

    public void ShowCurrentAmount() => amountLabel.Text = GetAmountText(GetCurrentAmount());

    /// <summary>Explains the asset or the item in a tooltip.</summary>
    public void OnClick_Counter()
    {
        SoundManager.PlayButtonClick();
        if (item is not null)
        {
            ToolTip.Instance.Show(IconObject, item.GetItemTooltipWithTitle());
            return;
        }

        bool isTicket = UserData.IsTicket(assetType);
        bool isBlockedByEquipmentScreen = !isTicket && HeroEquipmentUI.Instance.IsShown();
        if (isBlockedByEquipmentScreen)
            return;
        string ticketsAndMaximum = amountLabel.Text;    // such as "3/5"
        string amountText = isTicket ? ticketsAndMaximum : GetCurrentAmount().ToNumberFormat();
        ToolTip.Instance.Show(IconObject, $"{Util.GetAssetTooltip(assetType)}\r\n[sub]{amountText}[/sub]");
    }

    IEnumerator coCountToCurrentAmount(long previousAmount)
    {
        long currentAmount = GetCurrentAmount();
        float nextTextTime = 0f;
        for (float elapsed = 0f; elapsed < CountTime; elapsed += FrameTime)
        {
            if (elapsed >= nextTextTime)
            {
                float progress = Easings.Out(elapsed / CountTime);
                long shownAmount = previousAmount + Util.ToLong(progress * (currentAmount - previousAmount));
                amountLabel.Text = GetAmountText(shownAmount);
                nextTextTime += SecondsBetweenTexts;
            }
            yield return null;
        }
        ShowCurrentAmount();
    }

    long GetCurrentAmount() => item is null ? DataManager.Instance.GetAssetAmount(assetType) : InventoryManager.Instance.GetItemCount(item);

    string GetAmountText(long amount) => AssetText.GetShort(assetType, amount);
}
