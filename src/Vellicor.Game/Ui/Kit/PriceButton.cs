namespace Vellicor.Game;

/// <summary>A button that says what it takes. It can be pressed only when the player has it; its price stays readable.</summary>
public sealed class PriceButton : Component
{
    const float StripHeight = 28f, StripEdge = 6f, IconSize = 22f, Gap = 5f;

    Sprite strip = null!, icon = null!;    // bound by Bind
    Label amount = null!;
    float stripWidth;
    ItemInfo? material;
    Func<bool>? isReady;
    bool followsFunds;
    int asked;

    public KitButton Button { get; private set; } = null!;
    public eAssetType Asset { get; private set; }
    public long Price { get; private set; }

    /// <summary>
    /// From here on a price is written short, as is one that finds no room. The prices of a shop stay the same for long, and are written out;
    /// so are all prices in jewels.
    /// </summary>
    public long AbbreviateFrom
    {
        get;
        set
        {
            field = value;
            ShowAmount();
        }
    }

    public bool IsPayable
    {
        get
        {
            AskAnew();
            return Button.IsEnabled;
        }
        set
        {
            followsFunds = false;
            Button.IsEnabled = value;
        }
    }

    /// <summary>From now on it follows what the player has: green while the price and all else that it takes are there.</summary>
    /// <param name="isReady">Whether nothing but the price can be missing.</param>
    public void EnableWhilePayable(Func<bool>? isReady)
    {
        (this.isReady, followsFunds, asked) = (isReady, true, -1);
        AskAnew();
    }

    public void SetPrice(eAssetType asset, long price) => Show(asset, price, Util.GetAssetAtlas(asset), Util.GetAssetSprite(asset));

    /// <summary>A material as the price.</summary>
    public void SetPrice(ItemInfo material, long count)
    {
        Show(eAssetType.Item, count, material.GetAtlas(), material.GetSprite());
        this.material = material;
    }

    /// <summary>A price in something that the player doesn't own: points of the guild.</summary>
    public void SetPrice(Atlas? atlas, string sprite, long price) => Show(eAssetType.Max, price, atlas, sprite);

    /// <summary>A price in money, or what stands in its place.</summary>
    public void SetPrice(string text)
    {
        (Asset, Price) = (eAssetType.Cash, 0);
        icon.Object.SetActive(false);
        (amount.Object.X, amount.Width, amount.Text) = (StripEdge + Gap, stripWidth - 2f * Gap, text);
    }

    protected override void OnFrame() => AskAnew();

    void AskAnew()
    {
        if (!followsFunds || asked == Ownership.Version)
            return;
        asked = Ownership.Version;
        bool hasPrice = material is null ? DataManager.Instance.IsEnoughAsset(Asset, Price) : iItemContainer.GetContainer(material).GetItemCount(material) >= Price;
        Button.IsEnabled = hasPrice && isReady?.Invoke() != false;
    }

    void Show(eAssetType asset, long price, Atlas? atlas, string sprite)
    {
        (Asset, Price, material, asked) = (asset, price, null, -1);
        icon.Object.SetActive(true);
        icon.SetPicture(atlas, sprite);
        ShowAmount();
    }

    void ShowAmount()
    {
        bool isWhole = Price < AbbreviateFrom || Asset == eAssetType.Jewel;
        (amount.Object.X, amount.Width) = (StripEdge + IconSize + Gap, stripWidth - IconSize - Gap);
        amount.Text = isWhole ? Price.ToNumberFormat() : Price.ToAbbFormat();
        if (isWhole && amount.Scale < 1f)
            amount.Text = Price.ToAbbFormat();
        // Icon and amount stand together in the middle of the strip.
        icon.Object.X = StripEdge + (amount.Width - amount.TextSize.X) / 2f;
    }

    internal void Bind(KitButton button, Rect box, string caption)
    {
        Button = button;
        stripWidth = box.Width - 2f * StripEdge;
        float margin = Kit.CaptionMargin(box.Width), top = box.Height - StripHeight - StripEdge;
        TextStyle style = Theme.Button with { Size = box.Height >= 90f ? 24f : box.Height >= 76f ? 18f : 17f };
        button.Caption = Kit.TranslatedLabel(button.Content, new Rect(margin, 3f, box.Width - 2f * margin, top - 3f), caption, style, TextAlign.Centre);
        strip = Kit.NineSlice(button.Content, new Rect(StripEdge, top, stripWidth, StripHeight), "price strip");
        icon = Kit.Icon(button.Content, new Rect(0f, top + (StripHeight - IconSize) / 2f, IconSize, IconSize), atlas: null, "");
        amount = Kit.Label(button.Content, new Rect(0f, top, 0f, StripHeight), "", Theme.Price, TextAlign.Centre);
        button.Button.StateChanged += Refresh;
    }

    void Refresh()
    {
        bool works = Button.Button.CanClick;
        strip.SpriteName = works ? "price strip" : "price strip disabled";
        // It keeps its colours: a grey gold coin looks like silver.
        icon.Color = works ? Color.White : Color.White.WithOpacity(0.5f);
        amount.Style = works ? Theme.Price : Theme.Price with { Color = Theme.Disabled };
    }
}
