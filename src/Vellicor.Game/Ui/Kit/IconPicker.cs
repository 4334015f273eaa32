using System.Numerics;

namespace Vellicor.Game;

/// <summary>A scrolling grid of pictures, one of which is selected.</summary>
public sealed class IconPicker : Component
{
    const float IconSize = 76f;

    /// <summary>Distance from the left edge of an icon to the left edge of the next icon, and from the top of a row to the top of the next row.</summary>
    const float Pitch = 83f;

    const int Columns = 7;

    readonly List<KitButton> iconList = [];
    ListPanel list = null!;    // assigned by Build

    /// <summary>The selected picture, counted from 1 on; 0 while none is selected.</summary>
    public int SelectedNumber
    {
        get => iconList.FindIndex(icon => icon.IsChosen) + 1;
        set
        {
            for (int i = 0; i < iconList.Count; i++)
                iconList[i].IsChosen = i + 1 == value;
        }
    }

    /// <param name="getName">Returns the name of a picture. Its parameter counts the pictures from 1 on.</param>
    public static IconPicker Build(Body body, float height, Atlas atlas, int count, Func<int, string> getName)
    {
        ListPanel list = Kit.List(body.Object, body.ReserveBox(height), new Vector2(Pitch), Columns);
        IconPicker picker = list.Object.AddComponent<IconPicker>();
        picker.list = list;
        for (int number = 1; number <= count; number++)
            picker.AddIcon(number, atlas, getName(number));
        list.Reposition();
        return picker;
    }

    /// <summary>Scrolls to the selected picture.</summary>
    public void ShowSelected()
    {
        int row = Math.Max(0, SelectedNumber - 1) / Columns;
        list.Scroll.JumpTo(row * Pitch);
    }

    void AddIcon(int number, Atlas atlas, string name)
    {
        const float inset = 8f, pictureSize = IconSize - 2f * inset;
        KitButton icon = KitButton.Build(list.Content, new Rect(0f, 0f, IconSize, IconSize), "button secondary", () =>
        {
            SoundManager.PlayButtonClick();
            SelectedNumber = number;
        });
        icon.Object.GetRequiredComponent<Panel>().CanBeCulled = true;
        Kit.Icon(icon.Face, new Rect(inset, inset - 1f, pictureSize, pictureSize), atlas, name);
        iconList.Add(icon);
    }
}
