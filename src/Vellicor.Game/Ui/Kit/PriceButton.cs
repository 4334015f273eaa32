namespace Vellicor.Game;

/// <summary>A button that shows a price in a strip at its lower edge. It can disable itself while the player can't pay.</summary>
public sealed class PriceButton : Component
{
    /// <summary>Height of the strip that contains the icon and the amount, and its distance from the button's edges.</summary>
    const float StripHeight = 28f, StripMargin = 6f;

    const float IconSize = 22f, Gap = 5f;

    /// <summary>Value of <see cref="checkedOwnershipVersion"/> before the first check.</summary>
    const int NeverChecked = -1;

    Sprite strip = null!, icon = null!;    // assigned by Build
    Label amountLabel = null!;
    float stripWidth;

    /// <summary>The price when it is paid with a material; else null.</summary>
    ItemInfo? priceMaterial;

    /// <summary>Whether the button enables itself when the player can pay, and disables itself when the player can't.</summary>
    bool enablesItself;

    /// <summary>A second condition for enabling the button; null when only the price counts.</summary>
    Func<bool>? isReady;

    /// <summary>The <see cref="Ownership.Version"/> for which the button was last enabled or disabled.</summary>
    int checkedOwnershipVersion;

    public KitButton KitButton { get; private set; } = null!;
    public eAssetType Asset { get; private set; }
    public long Price { get; private set; }

    /// <summary>
    /// Prices from this amount on are abbreviated, as in "12.4k". Lower prices and those in jewels are only abbreviated when they don't fit into the strip.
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

    /// <summary>
    /// Whether the button is enabled. Setting this property ends what <see cref="EnableWhilePayable"/> has started: the button no longer enables or disables
    /// itself.
    /// </summary>
    public bool IsPayable
    {
        get
        {
            RefreshIsEnabled();
            return KitButton.IsEnabled;
        }
        set
        {
            enablesItself = false;
            KitButton.IsEnabled = value;
        }
    }

    /// <summary>From now on the button is enabled while the player can pay, and disabled otherwise.</summary>
    /// <param name="isReady">A second condition for enabling the button; null when only the price counts.</param>
    public void EnableWhilePayable(Func<bool>? isReady)
    {
        this.isReady = isReady;
        enablesItself = true;
        checkedOwnershipVersion = NeverChecked;
        RefreshIsEnabled();
    }

    public void SetPrice(eAssetType asset, long price) => SetPrice(asset, price, Util.GetAssetAtlas(asset), Util.GetAssetSprite(asset));

    public void SetPrice(ItemInfo material, long count)
    {
        SetPrice(eAssetType.Item, count, material.GetAtlas(), material.GetSprite());
        priceMaterial = material;
    }

    /// <summary>Sets a price in something that doesn't belong to the player, such as the guild's points.</summary>
    public void SetPrice(Atlas? atlas, string sprite, long price) => SetPrice(eAssetType.Max, price, atlas, sprite);

    /// <summary>Shows a text in place of the price's icon and amount, for example a price in real money.</summary>
    public void SetPrice(string textInPlaceOfAmount)
    {
        const long noAmount = 0;
        Asset = eAssetType.Cash;
        Price = noAmount;
        icon.Object.SetActive(false);
        amountLabel.Object.X = StripMargin + Gap;
        amountLabel.Width = stripWidth - 2f * Gap;
        amountLabel.Text = textInPlaceOfAmount;
    }

    internal static PriceButton Build(SceneObject parent, Rect box, string caption, Action? onClicked)
    {
        KitButton kitButton = KitButton.Build(parent, box, "button price", onClicked);
        PriceButton priceButton = kitButton.Object.AddComponent<PriceButton>();
        priceButton.KitButton = kitButton;
        float stripTop = box.Height - StripHeight - StripMargin;
        kitButton.Caption = BuildCaption(kitButton.Face, box, caption, bottom: stripTop);
        priceButton.BuildStrip(box.Width - 2f * StripMargin, stripTop);
        kitButton.Button.StateChanged += priceButton.RefreshColors;
        kitButton.WidthChanged = priceButton.ArrangeStrip;
        return priceButton;
    }

    static Label BuildCaption(SceneObject content, Rect buttonBox, string caption, float bottom)
    {
        const float top = 3f;
        float sideMargin = Kit.GetCaptionMargin(buttonBox.Width);
        var captionBox = new Rect(sideMargin, top, buttonBox.Width - 2f * sideMargin, bottom - top);
        TextStyle style = Theme.Button with { Size = GetCaptionSize(buttonBox.Height) };
        return Kit.TranslatedLabel(content, captionBox, caption, style, TextAlign.Centre);
    }

    void BuildStrip(float width, float top)
    {
        SceneObject content = KitButton.Face;
        float iconTop = top + (StripHeight - IconSize) / 2f;
        stripWidth = width;
        strip = Kit.NineSlice(content, new Rect(StripMargin, top, width, StripHeight), "price strip");
        icon = Kit.Icon(content, new Rect(0f, iconTop, IconSize, IconSize), atlas: null, "");
        amountLabel = Kit.Label(content, new Rect(0f, top, 0f, StripHeight), "", Theme.Price, TextAlign.Centre);
    }

    void ArrangeStrip()
    {
        stripWidth = KitButton.Size.X - 2f * StripMargin;
        strip.Width = stripWidth;
        ShowAmount();
    }

    static float GetCaptionSize(float buttonHeight) => buttonHeight switch
    {
        >= 90f => 24f,
        >= 76f => 18f,
        _      => 17f,
    };

    protected override void OnFrame() => RefreshIsEnabled();

    /// <summary>Enables or disables the button if the player's possessions have changed since the last check.</summary>
    void RefreshIsEnabled()
    {
        bool havePossessionsChanged = checkedOwnershipVersion != Ownership.Version;
        if (!enablesItself || !havePossessionsChanged)
            return;
        checkedOwnershipVersion = Ownership.Version;
        bool canPay = priceMaterial is null
            ? DataManager.Instance.IsEnoughAsset(Asset, Price)
            : iItemContainer.GetContainer(priceMaterial).GetItemCount(priceMaterial) >= Price;
        bool canBuy = canPay && (isReady is null || isReady());
        KitButton.IsEnabled = canBuy;
    }

    void SetPrice(eAssetType asset, long price, Atlas? atlas, string sprite)
    {
        Asset = asset;
        Price = price;
        priceMaterial = null;    // the caller sets it for a price in materials
        checkedOwnershipVersion = NeverChecked;
        icon.Object.SetActive(true);
        icon.SetPicture(atlas, sprite);
        ShowAmount();
    }

    /// <summary>Puts icon and amount side by side into the middle of the strip.</summary>
    void ShowAmount()
    {
        amountLabel.Object.X = StripMargin + IconSize + Gap;
        amountLabel.Width = stripWidth - IconSize - Gap;

        bool shouldBeWrittenInFull = Price < AbbreviateFrom || Asset == eAssetType.Jewel;
        amountLabel.Text = shouldBeWrittenInFull ? Price.ToNumberFormat() : Price.ToAbbFormat();
        bool isTooLong = shouldBeWrittenInFull && amountLabel.Scale < 1f;    // a label shrinks letters that don't fit
        if (isTooLong)
            amountLabel.Text = Price.ToAbbFormat();

        float freeWidthLeftOfCentredText = (amountLabel.Width - amountLabel.TextSize.X) / 2f;
        icon.Object.X = StripMargin + freeWidthLeftOfCentredText;
    }

    void RefreshColors()
    {
        const float disabledIconOpacity = 0.5f;
        bool looksEnabled = KitButton.LooksEnabled;
        strip.SpriteName = looksEnabled ? "price strip" : "price strip disabled";
        icon.Color = looksEnabled ? Color.White : Color.White.WithOpacity(disabledIconOpacity);    // a grey icon of gold would look like silver
        amountLabel.Style = looksEnabled ? Theme.Price : Theme.Price with { Color = Theme.Disabled };
    }
}
