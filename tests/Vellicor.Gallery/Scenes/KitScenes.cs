/*
 * Lays out the widgets of the kit on test canvases, so that their states can be compared side by
 * side. Each scene draws the shared background, then places widgets at fixed coordinates or in
 * lists, and sets their state directly through properties. Most callbacks are null or empty,
 * because nothing is meant to happen on a click. The helpers at the end supply the background,
 * headings and lists, and PressedButton holds a button down through the pointer, since that state
 * comes from input and not from a property.
 */
using System.Numerics;
using IconTable = Vellicor.Art.IconTable;

namespace Vellicor.Gallery;

/// <summary>The widgets of the kit in all their states.</summary>
static class KitScenes
{
    const float Left = 24f;

    /// <summary>The width of lists and rows that fill the canvas from <see cref="Left"/> to the right margin.</summary>
    const float ContentWidth = Canvas.Width - 2f * Left;

    /// <summary>
    /// The with expression makes a changed copy, so the theme's own hint style stays as it is.
    /// </summary>
    static readonly TextStyle headingStyle = Theme.Hint with { Size = 17f, Color = Color.FromHex("8E9BC0") };

    /// <summary>Each row shows a kind of button in all its states.</summary>
    [Scene("kit buttons")]
    static void Buttons(SceneObject canvas)
    {
        // Buttons are 131 wide, which leaves 8 between columns; the fifth starts at 16 + 4 * 139 =
        // 572 and ends at 703.
        const float left = 16f, top = 50f, columnPitch = 139f, rowPitch = 120f;
        // State 0 is the plain one and needs no name. The numbers are also the columns, so they
        // must keep the order of the words in the heading.
        const int pressed = 1, chosen = 2, locked = 3, disabled = 4, stateCount = 5;

        AddBackground(canvas);
        (string Name, Func<Rect, KitButton> Build)[] kinds =
        [
            ("main",      box => Kit.MainButton(canvas, box, "강화", onClicked: null)),
            ("secondary", box => Kit.Button(canvas, box, "확인", onClicked: null)),
            ("danger",    box => Kit.DangerButton(canvas, box, "분해", onClicked: null)),
            ("price",     box => Kit.PriceButton(canvas, box, "강화", eAssetType.Gold, price: 38_100, onClicked: null).KitButton),
            ("icon",      box => Kit.IconButton(canvas, box, "hero", "영웅 도감", onClicked: null)),
            ("square",    box => Kit.SquareButton(canvas, box with { Width = 56f, Height = 56f }, "mail", onClicked: null)),
        ];
        // Rows start at 50, 170, 290 and so on. A button of height 76 leaves 44 below it, enough
        // for the next row's heading, which begins 28 above its buttons.
        for (int row = 0; row < kinds.Length; row++)
        {
            float y = top + row * rowPitch;
            AddHeading(canvas, left, y - 28f, $"{kinds[row].Name}: plain, pressed, chosen, locked, disabled");
            for (int state = 0; state < stateCount; state++)
            {
                var box = new Rect(left + state * columnPitch, y, 131f, 76f);
                KitButton button = kinds[row].Build(box);
                // The three properties are set for each state, so at most one differs from the
                // plain look. The pressed button has the same values as the plain one and differs
                // only by its component.
                button.IsChosen = state == chosen;
                button.IsLocked = state == locked;
                button.IsEnabled = state != disabled;
                if (state == pressed)
                    button.Object.AddComponent<PressedButton>();
            }
        }
    }

    /// <summary>All icons that buttons, rows and windows can show, with their names.</summary>
    [Scene("kit icons")]
    static void Icons(SceneObject canvas)
    {
        const int columns = 9;
        // A row takes 40 + 37 + 1 = 78, so wrapped names have 37 of height before the next row of
        // icons.
        const float iconSize = 40f, nameHeight = 37f, columnWidth = Canvas.Width / columns, rowHeight = iconSize + nameHeight + 1f;

        AddBackground(canvas);
        TextStyle nameStyle = headingStyle with { Size = 10f };
        // Ordinal order doesn't depend on the culture, so the icons keep their places on every
        // machine.
        string[] names = [.. IconTable.Icons.Keys.Order(StringComparer.Ordinal)];
        for (int i = 0; i < names.Length; i++)
        {
            // The remainder gives the column and the integer division the row: icon 20 lies in
            // column 2 and row 2, at y = 156.
            float x = i % columns * columnWidth;
            float y = i / columns * rowHeight;
            // The icon is centred in its column, while the name below uses the full column width.
            // Markup is off so that a name appears exactly as written.
            Kit.Icon(canvas, new Rect(x + (columnWidth - iconSize) / 2f, y, iconSize, iconSize), names[i]);
            Kit.Label(canvas, new Rect(x, y + iconSize, columnWidth, nameHeight), names[i], nameStyle, TextAlign.Centre, TextFit.Wrap).HasMarkup = false;
        }
    }

    /// <summary>Presses a button as soon as it appears, and never releases it.</summary>
    sealed class PressedButton : Component
    {
        /// <summary>
        /// Waits for the start of the component, then converts a point from the button's own
        /// coordinates to those of the field, where the pointer works. The point (40, 40) lies
        /// inside the smallest button too, the square one of 56.
        /// </summary>
        protected override void OnStart()
        {
            var positionOnButton = new Vector2(40f, 40f);
            World.Pointer.Press(Vector2.Transform(positionOnButton, Object.LocalToFieldMatrix));
        }

        protected override void OnFrame() { }
    }

    /// <summary>
    /// Each row has another size, and shows an item of each grade and an empty cell. In every second row, the frames have the colour of the grade.
    /// </summary>
    [Scene("kit cells")]
    static void Cells(SceneObject canvas)
    {
        // The largest cells, 128 high, exceed the row pitch of 110, so they must stay in the last
        // row, where nothing follows.
        const float top = 40f, gap = 6f, rowPitch = 110f;

        AddBackground(canvas);
        Atlas atlas = Util.GetAtlas(eAtlasType.ItemIcon)!;
        // One entry for each column; null stands for the empty cell and must be accepted by Show.
        CellContent?[] contents =
        [
            new CellContent(atlas, "sword1", Quality: 'C') { Count = "386" },
            new CellContent(atlas, "bow2", Quality: 'B') { UpperLeftText = "+4" },
            new CellContent(atlas, "staff3", Quality: 'A') { UpperLeftText = "+8", HasSocket = true, JewelPicture = "jewel1" },
            new CellContent(atlas, "Heavy Armor_4", Quality: 'S') { UpperLeftText = "+12", IsLocked = true },
            null,
        ];
        float[] cellSizes = [72f, 80f, 88f, 128f];
        for (int row = 0; row < cellSizes.Length; row++)
        {
            float cellSize = cellSizes[row];
            // True for rows 1 and 3, the cells of size 80 and 128.
            bool hasQualityFrame = row % 2 == 1;
            for (int column = 0; column < contents.Length; column++)
            {
                // The column pitch grows with the cell: at size 128 the fifth cell starts at 24 +
                // 4 * 134 = 560 and ends at 688.
                float x = Left + column * (cellSize + gap);
                ItemCell cell = Kit.Cell(canvas, x, top + row * rowPitch, cellSize, hasQualityFrame: hasQualityFrame);
                cell.Show(contents[column]);
                cell.IsChosen = column == 1;
            }
        }
    }

    /// <summary>A list of players, with and without ranks, flags and buttons. Below it is a list that couldn't be loaded.</summary>
    [Scene("kit people")]
    static void People(SceneObject canvas)
    {
        AddBackground(canvas);
        ListPanel list = AddList(canvas, new Rect(Left, 40f, ContentWidth, 640f), PersonRow.Pitch);

        // The own row is marked by hand below, because the rows all share the same user number and
        // can't be told apart by it.
        PersonRow ownRow = AddPerson("Mirabel", portrait: 7, "de", rank: 1);
        ownRow.Line = "STAGE 1,204";
        ownRow.IsOwn = true;

        // The markup in the name must be visible, because players choose their names.
        PersonRow rowWithButton = AddPerson("[b]Ro[ff0000]ok", portrait: 16, "de", rank: 2);
        rowWithButton.Line = "Lv. 12";
        rowWithButton.AddButton("취소", onClicked: () => { });

        // Without a rank argument the row gets 0, which stands for a player without a rank.
        PersonRow rowWithTwoButtons = AddPerson("Morgenröte", portrait: 25, "de");
        rowWithTwoButtons.Line = "STAGE 88";
        rowWithTwoButtons.AddButton("취소", onClicked: () => { });
        rowWithTwoButtons.AddButton("확인", onClicked: () => { }, "button price");

        AddPerson("Sora", portrait: 34, location: "").Line = "STAGE 31";
        // Called once after the last row, so that the list arranges them all together.
        list.Reposition();

        // Gets no rows, only the failure with a retry that does nothing. It starts 40 below the
        // end of the first list, at 680.
        ListPanel failedList = AddList(canvas, new Rect(Left, 720f, ContentWidth, 300f), PersonRow.Pitch);
        failedList.ShowFailure(retry: () => { });

        // Adds a row to the content of the first list, which it captures, and returns it so that
        // the caller can set the line and buttons.
        PersonRow AddPerson(string name, int portrait, string location, int rank = 0) =>
            PersonRow.Build(list.Content, list.RowWidth, userNo: 1, Util.GetPortrait(portrait), location, name, rank);
    }

    [Scene("kit controls")]
    static void Controls(SceneObject canvas)
    {
        AddBackground(canvas);
        AddHeading(canvas, Left, 20f, "toggle, slider, progress");
        Kit.Toggle(canvas, Left, 52f, onChanged: null).IsOn = true;
        Kit.Toggle(canvas, 140f, 52f, onChanged: null);
        Kit.Slider(canvas, new Rect(270f, 46f, 400f, 56f), onChanged: null).Value = 0.63f;
        ProgressBar barWithText = Kit.ProgressBar(canvas, new Rect(Left, 120f, ContentWidth, 36f));
        // Value and text are independent of each other, so 0.63 and 63 percent have to be changed
        // together.
        barWithText.Value = 0.63f;
        barWithText.Text = Phrase.Percent(63);
        Kit.ProgressBar(canvas, new Rect(Left, 170f, ContentWidth, 8f)).Value = 0.4f;

        AddHeading(canvas, Left, 200f, "tabs");
        TabControl tabs = Kit.Tabs(canvas, new Rect(Left, 230f, ContentWidth, TabControl.Height), "스킬", "능력치", "장비");
        // Selects the first tab without reporting a change.
        tabs.SetActiveTab(0, setActive: true, fireChangedTabEvent: false);
        // The condition is always true, so the mark on the third tab never goes away.
        tabs.MarkWhile(2, () => true);

        AddHeading(canvas, Left, 310f, "text input, drop-down");
        Kit.Input(canvas, new Rect(Left, 340f, 330f, 56f), "닉네임").Text = "모험가 키프트";
        Kit.DropDown(canvas, new Rect(370f, 342f, 326f, 52f)).Fill(["시즌 12", "시즌 11", "시즌 10"], chosen: 0);

        AddHeading(canvas, Left, 490f, "values");
        StatRow attack = Kit.Stat(canvas, new Rect(Left, 520f, ContentWidth, StatRow.Height), "공격력", "+12,482,100");
        // Replaces the style of this row's value by a copy in another colour; the theme's style,
        // which other values share, is unchanged.
        attack.Value.Style = Theme.Value with { Color = Theme.Bonus };
        Kit.Stat(canvas, new Rect(Left, 576f, ContentWidth, StatRow.Height), "체력", 91_700_000.ToAbbFormat());
    }

    /// <summary>A list with rows of different grades and progress, and an empty list with a note.</summary>
    [Scene("kit list")]
    static void Lists(SceneObject canvas)
    {
        const int rowCount = 30, maxProgress = 20;
        const float left = 16f, width = Canvas.Width - 2f * left;

        AddBackground(canvas);
        ListPanel list = AddList(canvas, new Rect(left, 40f, width, 700f), ListRow.Pitch);
        for (int i = 0; i < rowCount; i++)
        {
            // Grades repeat every four rows in the order C, B, A, S, so row 5 has grade B.
            char grade = "CBAS"[i % 4];
            ListRow row = Kit.Row(list.Content, list.RowWidth);
            row.AddCell().Show(new CellContent(Kit.Icons, "chest", grade));
            row.AddTitle(Locale.Text("일일 퀘스트"));
            row.AddLine($"{i} / {maxProgress}");
            // The cast avoids integer division, which would give 0 for rows 1 to 19. Row 7 gets
            // 0.35, row 20 exactly 1, and the last row 29 / 20 = 1.45, beyond the full bar.
            row.AddProgressBar().Value = i / (float)maxProgress;
            PriceButton button = row.AddPriceButton("보상", eAssetType.Jewel, price: 300, onClicked: null);
            // Rows 1, 4, 7 and so on show a price that the player can't pay.
            button.IsPayable = i % 3 != 1;
            row.IsChosen = i == 2;
        }
        list.Reposition();

        // No row is ever added, so the note has an empty list to appear in.
        ListPanel emptyList = AddList(canvas, new Rect(left, 760f, width, 200f), ListRow.Pitch);
        emptyList.EmptyNote = "-";
    }

    /// <summary>A window with a title and a text field, and below it a question without a title.</summary>
    [Scene("kit windows")]
    static void Windows(SceneObject canvas)
    {
        AddBackground(canvas);
        var wholeCanvas = new Rect(0f, 0f, Canvas.Width, Canvas.Height);
        // Covers the whole canvas and becomes the parent of both windows, so they are shown above
        // the dimmed picture.
        Panel backdrop = Kit.Panel(canvas, "dim", wholeCanvas);
        backdrop.BlocksTouches = true;
        Kit.Picture(backdrop.Object, wholeCanvas, Kit.Atlas, "white").Color = Theme.BackdropColor;

        // The callback fills the body of the window; its first parameter is ignored, as
        // ExampleWindow has no members to connect.
        SceneObject question = Kit.Window<ExampleWindow>(title: "", (_, body) =>
        {
            body.TranslatedLabel("인터넷 연결을 확인하세요.");
            body.Button("취소", onClicked: () => { });
            body.MainButton("확인", onClicked: () => { });
        });
        question.SetParent(backdrop.Object);

        SceneObject windowWithTitle = Kit.Window<ExampleWindow>("닉네임 설정", (_, body) =>
        {
            body.TranslatedLabel("변경할 닉네임을 입력하세요.");
            body.Input("닉네임");
            body.PriceButton("닉네임 설정", eAssetType.Jewel, price: 500, onClicked: () => { });
        });
        windowWithTitle.SetParent(backdrop.Object);
        // Only this window is moved, to 80; the question keeps the position it was given, so the
        // two can be seen at once.
        windowWithTitle.Y = 80f;
    }

    /// <summary>The component of the windows, which have nothing to do.</summary>
    sealed class ExampleWindow : Component;

    /// <summary>Fills the canvas with the background of the game's tabs. Its frame lies outside the canvas.</summary>
    static void AddBackground(SceneObject canvas)
    {
        // Must be at least as wide as the frame in the picture, or the frame's inner edge would
        // show at the border of the canvas.
        const float frameWidth = 20f;
        var wholeCanvas = new Rect(0f, 0f, Canvas.Width, Canvas.Height);
        Kit.NineSlice(canvas, wholeCanvas.Expand(frameWidth), "content frame");
    }

    /// <summary>
    /// A heading is 24 high, so callers leave at least 28 from its top to the widgets below it.
    /// </summary>
    static void AddHeading(SceneObject canvas, float x, float y, string text) =>
        Kit.Label(canvas, new Rect(x, y, 680f, 24f), text, headingStyle);

    /// <param name="rowPitch">Distance from the top of a row to the top of the next one.</param>
    static ListPanel AddList(SceneObject canvas, Rect box, float rowPitch) => Kit.List(canvas, box, new Vector2(box.Width, rowPitch));
}
