using System.Numerics;

namespace Vellicor.Gallery;

/// <summary>The parts of the kit, each in all its states.</summary>
static class KitScenes
{
    static readonly TextStyle heading = Theme.Hint with { Size = 17f, Color = Color.FromHex("8E9BC0") };

    static void Back(SceneObject canvas) => Kit.NineSlice(canvas, new Rect(-20f, -20f, Canvas.Width + 40f, Canvas.Height + 40f), "content frame");

    static void Heading(SceneObject canvas, float x, float y, string text) => Kit.Label(canvas, new Rect(x, y, 680f, 24f), text, heading);

    [Scene("kit buttons")]
    static void Buttons(SceneObject canvas)
    {
        Back(canvas);
        (string Name, Func<Rect, KitButton> Build)[] kinds =
        [
            ("main", box => Kit.MainButton(canvas, box, "강화", null)),
            ("secondary", box => Kit.Button(canvas, box, "확인", null)),
            ("danger", box => Kit.DangerButton(canvas, box, "분해", null)),
            ("price", box => Kit.PriceButton(canvas, box, "강화", eAssetType.Gold, 38_100, null).KitButton),
            ("icon", box => Kit.IconButton(canvas, box, "hero", "영웅 도감", null)),
            ("square", box => Kit.SquareButton(canvas, box with { Width = 56f, Height = 56f }, "mail", null)),
        ];
        for (int row = 0; row < kinds.Length; row++)
        {
            float y = 50f + row * 120f;
            Heading(canvas, 16f, y - 28f, $"{kinds[row].Name}: plain, pressed, chosen, locked, disabled");
            for (int state = 0; state < 5; state++)
            {
                KitButton button = kinds[row].Build(new Rect(16f + state * 139f, y, 131f, 76f));
                button.IsChosen = state == 2;
                button.IsLocked = state == 3;
                button.IsEnabled = state != 4;
                if (state == 1)
                    button.Object.AddComponent<Held>();
            }
        }
    }

    /// <summary>Keeps a button pressed without a finger.</summary>
    sealed class Held : Component
    {
        protected override void OnStart() => World.Pointer.Press(Vector2.Transform(new Vector2(40f, 40f), Object.LocalToFieldMatrix));
        protected override void OnFrame() { }
    }

    [Scene("kit cells")]
    static void Cells(SceneObject canvas)
    {
        Back(canvas);
        Atlas items = Util.GetAtlas(eAtlasType.ItemIcon)!;
        (string Icon, char Grade)[] shown = [("sword1", 'C'), ("bow2", 'B'), ("staff3", 'A'), ("Heavy Armor_4", 'S')];
        float[] sizes = [72f, 80f, 88f, 136f];
        for (int row = 0; row < sizes.Length; row++)
            for (int i = 0; i < 5; i++)
            {
                ItemCell cell = Kit.Cell(canvas, 24f + i * (sizes[row] + 6f), 40f + row * 110f, sizes[row], hasGradeFrame: row % 2 == 1);
                if (i == 4)
                    continue;
                cell.Show(new CellContent(items, shown[i].Icon, shown[i].Grade)
                {
                    UpperLeftText = i > 0 ? $"+{i * 4}" : "",
                    Count = i == 0 ? "386" : "",
                    IsLocked = i == 3,
                    JewelPicture = i == 2 ? "jewel1" : "",
                });
                cell.IsChosen = i == 1;
            }
    }

    [Scene("kit people")]
    static void People(SceneObject canvas)
    {
        Back(canvas);
        ListPanel list = Kit.List(canvas, new Rect(24f, 40f, 672f, 640f), new Vector2(656f, PersonRow.Pitch));
        (string Name, string Line)[] people = [("Mirabel", "STAGE 1,204"), ("[b]Ro[ff0000]ok", "Lv. 12"), ("Morgenröte", "STAGE 88"), ("Sora", "STAGE 31")];
        for (int i = 0; i < people.Length; i++)
        {
            PersonRow row = PersonRow.Build(list.Content, 656f, userNo: i + 1,
                Util.GetPortrait(7 + i * 9), i == 3 ? "" : "de", people[i].Name, rank: i < 2 ? i + 1 : 0);
            row.Line = people[i].Line;
            row.IsOwn = i == 0;
            if (i is 1 or 2)
                row.AddButton("취소", () => { });
            if (i == 2)
                row.AddButton("확인", () => { }, "button price");
        }
        list.Reposition();
        Kit.List(canvas, new Rect(24f, 720f, 672f, 300f), new Vector2(656f, PersonRow.Pitch)).ShowFailure(() => { });
    }

    [Scene("kit controls")]
    static void Controls(SceneObject canvas)
    {
        Back(canvas);
        Heading(canvas, 24f, 20f, "toggle, slider, progress");
        Kit.Toggle(canvas, 24f, 52f, null).IsOn = true;
        Kit.Toggle(canvas, 140f, 52f, null);
        Kit.Slider(canvas, new Rect(270f, 46f, 400f, 56f), null).Value = 0.63f;
        ProgressBar wide = Kit.ProgressBar(canvas, new Rect(24f, 120f, 672f, 36f));
        (wide.Value, wide.Text) = (0.63f, Phrase.Percent(63));
        Kit.ProgressBar(canvas, new Rect(24f, 170f, 672f, 8f)).Value = 0.4f;

        Heading(canvas, 24f, 200f, "tabs");
        TabControl tabs = Kit.Tabs(canvas, new Rect(24f, 230f, 672f, TabControl.Height), "스킬", "능력치", "장비");
        tabs.SetActiveTab(0, setActive: true, fireChangedTabEvent: false);
        tabs.MarkWhile(2, () => true);

        Heading(canvas, 24f, 310f, "text input, drop-down");
        Kit.Input(canvas, new Rect(24f, 340f, 330f, 56f), "닉네임").Text = "모험가 키프트";
        Kit.DropDown(canvas, new Rect(370f, 342f, 326f, 52f)).Fill(["시즌 12", "시즌 11", "시즌 10"], chosen: 0);

        Heading(canvas, 24f, 490f, "values");
        Kit.Stat(canvas, new Rect(24f, 520f, 672f, StatRow.Height), "공격력", "+12,482,100").Value.Style = Theme.Value with { Color = Theme.Bonus };
        Kit.Stat(canvas, new Rect(24f, 576f, 672f, StatRow.Height), "체력", 91_700_000.ToAbbFormat());
    }

    [Scene("kit list")]
    static void List(SceneObject canvas)
    {
        Back(canvas);
        ListPanel list = Kit.List(canvas, new Rect(16f, 40f, 688f, 700f), new Vector2(672f, ListRow.Pitch));
        for (int i = 0; i < 30; i++)
        {
            ListRow row = Kit.Row(list.Content, 672f);
            row.AddCell().Show(new CellContent(Kit.Icons, "chest", "CBAS"[i % 4]));
            row.AddTitle(Locale.Text("일일 퀘스트"));
            row.AddLine($"{i} / 20");
            row.AddProgressBar().Value = i / 20f;
            row.AddPriceButton("보상", eAssetType.Jewel, 300, clicked: null).IsPayable = i % 3 != 1;
            row.IsChosen = i == 2;
        }
        list.Reposition();
        ListPanel empty = Kit.List(canvas, new Rect(16f, 760f, 688f, 200f), new Vector2(672f, ListRow.Pitch));
        empty.EmptyNote = "-";
    }

    sealed class Sample : Component;

    [Scene("kit windows")]
    static void Windows(SceneObject canvas)
    {
        Back(canvas);
        Panel dim = Kit.Panel(canvas, "dim", new Rect(0f, 0f, Canvas.Width, Canvas.Height));
        dim.BlocksTouches = true;
        Kit.Picture(dim.Object, new Rect(0f, 0f, Canvas.Width, Canvas.Height), Kit.Atlas, "white").Color = Theme.BackdropColor;
        Kit.Window<Sample>("", (_, body) =>
        {
            body.TranslatedLabel("인터넷 연결을 확인하세요.");
            body.Button("취소", () => { });
            body.MainButton("확인", () => { });
        }).SetParent(dim.Object);
        SceneObject second = Kit.Window<Sample>("닉네임 설정", (_, body) =>
        {
            body.TranslatedLabel("변경할 닉네임을 입력하세요.");
            body.Input("닉네임");
            body.PriceButton("닉네임 설정", eAssetType.Jewel, 500, () => { });
        });
        second.SetParent(dim.Object);
        second.Y = 80f;
    }
}
