using Harborbite.Engine.Controls;
using Harborbite.Engine.Templates;

namespace Harborbite.UI.Widgets;

/// <summary>
/// Shows any number of rows in a scroll view with only as many objects as are in sight. Each is named after the row it shows.
/// </summary>
public sealed class ScrollList : Component
{
    private const int Free = -1;

    [Child] private readonly ScrollView scrollRect = null!;

    private readonly List<Node> items = [];

    /// <summary>The row that each of the items shows.</summary>
    private readonly List<int> rows = [];

    private Action<int, Node>? onItemRender;
    private Action<float>? myDelegate;
    private Node? item;
    private Vector2 itemSize;
    private int initIndex = -1;
    private int scrollLineIndex;
    private bool hasShownRows;

    public enum Arrangement { Horizontal, Vertical }

    public enum HorizontalAlign { Left, Middle, Right }

    public enum VerticalAlign { Top, Middle, Bottom }

    public Arrangement Direction { get; set; } = Arrangement.Vertical;

    /// <summary>Where a line lies across a vertical list.</summary>
    public HorizontalAlign AlignX { get; set; }

    /// <summary>Where a line lies across a horizontal list.</summary>
    public VerticalAlign AlignY { get; set; }

    public float RowSpace { get; set; }

    public float ColumuSpace { get; set; }

    public float MarginTop { get; set; }

    public float MarginBottom { get; set; }

    public float MarginLeft { get; set; }

    public float MarginRight { get; set; }

    /// <summary>The columns of a vertical list, the rows of a horizontal one.</summary>
    public int MaxPerLine
    {
        get;
        set
        {
            field = Math.Max(1, value);
            ReBuild();
        }
    } = 1;

    public bool Inited { get; private set; }

    public int ChildCount { get; private set; }

    public Vector2 ViewPort { get; private set; }

    private Node Content => scrollRect.Content!;

    private bool IsReady => Inited && item is not null;

    // The geometry below is measured from the content's upper left corner, rightwards and downwards.
    private int Axis => Direction == Arrangement.Vertical ? 1 : 0;

    private Vector2 Gap => new(ColumuSpace, RowSpace);

    private Vector2 Pitch => itemSize + Gap;

    private Vector2 LeadingMargin => new(MarginLeft, MarginTop);

    private Vector2 TrailingMargin => new(MarginRight, MarginBottom);

    private int LinesKept => (int)MathF.Ceiling(ViewPort[Axis] / itemSize[Axis]) + 1;

    private int CurrentLine => Math.Max(0, (int)GetCurAnchoredPositionIndex());

    private float Scrolled
    {
        get => Axis == 1 ? Content.AnchoredPosition.Y : -Content.AnchoredPosition.X;
        set => Content.AnchoredPosition = Axis == 1 ? new Vector2(0, value) : new Vector2(-value, 0);
    }

    private float ScrollEnd => Math.Max(0, (Content.Size - ViewPort)[Axis]);

    /// <summary>Sets the list up and shows it from the top or, the first time, from the line <paramref name="contentIndex"/>.</summary>
    /// <param name="itemRender">Fills an object with the row of an index. The object may have shown another row before.</param>
    public void InitScrollList(Node rowTemplate, int itemCount, Action<int, Node> itemRender, int contentIndex = -1)
    {
        onItemRender = null;
        SetItem(rowTemplate);
        SetChildCount(itemCount);
        initIndex = contentIndex;
        onItemRender = itemRender;
        if (Inited && hasShownRows)
            BackTop();
        else
            Initialise();
        hasShownRows = true;
    }

    public void SetItem(Node? child)
    {
        if (child is null)
            return;
        item = child;
        itemSize = child.Size;
        ReBuild();
    }

    /// <summary>Changes the number of rows, and fills those in sight anew.</summary>
    public void SetChildCount(int value)
    {
        ChildCount = Math.Max(0, value);
        if (!IsReady)
            return;
        int lines = (ChildCount + MaxPerLine - 1) / MaxPerLine;
        Content.Size = ViewPort.WithElement(Axis, (LeadingMargin + TrailingMargin + Pitch * lines - Gap)[Axis]);
        Scrolled = Math.Min(Scrolled, ScrollEnd);
        while (items.Count < Math.Min(ChildCount, LinesKept * MaxPerLine))
            CreateItem();
        UpdateRectItems(forceRender: true);
    }

    /// <summary>One row more. The caller's data decide what each row shows.</summary>
    public void AddChild(int index)
    {
        if (index >= 0)
            SetChildCount(ChildCount + 1);
    }

    public void RemoveChild(int index)
    {
        if (index >= 0 && index < ChildCount)
            SetChildCount(ChildCount - 1);
    }

    public void RefreshViewItem() => UpdateRectItems(forceRender: true);

    /// <summary>
    /// Gives objects to the rows that have come into sight; with <paramref name="forceRender"/> the others are filled anew too.
    /// </summary>
    public void UpdateRectItems(bool forceRender)
    {
        if (!IsReady)
            return;
        scrollLineIndex = CurrentLine;
        int start = scrollLineIndex * MaxPerLine;
        int end = Math.Min(start + items.Count, ChildCount);
        for (int i = 0; i < items.Count; i++)
        {
            if (rows[i] < start || rows[i] >= end)
            {
                rows[i] = Free;
                items[i].Active = false;
            }
        }
        for (int row = start; row < end; row++)
        {
            int slot = rows.IndexOf(row);
            if (slot < 0)
                Render(row, rows.IndexOf(Free));
            else if (forceRender)
                Render(row, slot);
        }
    }

    /// <summary>Hides all row objects; they are used again by the next filling.</summary>
    public void ResetChildren()
    {
        items.Clear();
        rows.Clear();
        foreach (Node child in scrollRect.Content?.Children ?? [])
            child.Active = false;
    }

    public void BackTop() => JumpTo(0);

    public void BackBottom() => JumpTo(float.MaxValue);

    /// <summary>Scrolls until this line, or a part of one, is the first in view.</summary>
    public void ShowLine(float line) => JumpTo(Math.Max(0, LeadingMargin[Axis] + line * Pitch[Axis]), forceRender: false);

    /// <summary>The object that shows a row; null while the row is out of sight.</summary>
    public Node? ItemAt(int row)
    {
        int slot = rows.IndexOf(row);
        return slot >= 0 ? items[slot] : null;
    }

    public void SetViewPort(Vector2 port)
    {
        if (port == ViewPort)
            return;
        ViewPort = port;
        ReBuild();
    }

    public void SetMaxPerLine(int max) => MaxPerLine = max;

    public void SetArrangement(int arrangement) => Direction = (Arrangement)arrangement;

    public void SetHorizontal(int align) => AlignX = (HorizontalAlign)align;

    public void SetVerticle(int align) => AlignY = (VerticalAlign)align;

    /// <summary>Has the scroll position, in lines, told on every change.</summary>
    public void SetValueChangeCallback(Action<float>? callback) => myDelegate = callback;

    /// <summary>The scroll position in lines.</summary>
    public float GetCurAnchoredPositionIndex() => IsReady ? (Scrolled - LeadingMargin[Axis]) / Pitch[Axis] : 0;

    protected override void Start()
    {
        if (!Inited)
            Initialise();
    }

    private void Initialise()
    {
        if (scrollRect.Content is null)
        {
            Log.Error($"ScrollRect {Node.Name} Has No Content, Please Check And Retry.");
            return;
        }
        ViewPort = scrollRect.Viewport.Size;
        Content.AnchorMin = Vector2.UnitY;
        Content.AnchorMax = Vector2.UnitY;
        Content.Pivot = Vector2.UnitY;
        scrollRect.Scrolled.Set(OnValueChanged);
        Inited = true;
        ReBuild();
    }

    private void ReBuild()
    {
        if (!IsReady)
            return;
        scrollRect.Horizontal = Axis == 0;
        scrollRect.Vertical = Axis == 1;
        ResetChildren();
        Scrolled = initIndex < 0 ? 0 : LeadingMargin[Axis] + initIndex * Pitch[Axis];
        SetChildCount(ChildCount);
    }

    private void JumpTo(float position, bool forceRender = true)
    {
        if (!IsReady)
            return;
        scrollRect.StopMovement();
        Scrolled = Math.Min(position, ScrollEnd);
        UpdateRectItems(forceRender);
    }

    private void OnValueChanged(Vector2 progress)
    {
        myDelegate?.Invoke(GetCurAnchoredPositionIndex());
        if (CurrentLine != scrollLineIndex)
            UpdateRectItems(forceRender: false);
    }

    private void CreateItem()
    {
        Node node = Content.Children.ElementAtOrDefault(items.Count) ?? item!.Copy(Content);
        node.AnchorMin = Vector2.UnitY;
        node.AnchorMax = Vector2.UnitY;
        node.Pivot = Vector2.UnitY;
        node.Size = itemSize;
        items.Add(node);
        rows.Add(Free);
    }

    private void Render(int row, int slot)
    {
        Node node = items[slot];
        rows[slot] = row;
        node.Name = $"{row}";
        node.AnchoredPosition = PositionOf(row);
        node.Active = true;
        onItemRender?.Invoke(row, node);
    }

    private Vector2 PositionOf(int row)
    {
        (int line, int column) = Math.DivRem(row, MaxPerLine);
        int across = 1 - Axis;
        float freeLength = (ViewPort - Pitch * MaxPerLine + Gap)[across];
        // Top counts as left, and bottom as right.
        HorizontalAlign align = Axis == 1 ? AlignX : (HorizontalAlign)AlignY;
        float start = align switch
        {
            HorizontalAlign.Left => LeadingMargin[across],
            HorizontalAlign.Middle => freeLength / 2,
            _ => freeLength - TrailingMargin[across],
        };
        Vector2 position = (LeadingMargin + Pitch * line).WithElement(across, start + column * Pitch[across]);
        return position with { Y = -position.Y };
    }
}
