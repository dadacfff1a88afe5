/*
 * Turns the classes of a paragraph's characters into levels, and the levels of a line's parts into
 * their order from left to right. A Paragraph first pairs the isolates and gives levels by the
 * explicit signs, then cuts the characters into sequences of one level, whose letters, numbers,
 * brackets and neutrals are resolved one rule after another, and last settles the signs taken out
 * and the white space at the end. These steps rewrite the same arrays of types and levels in
 * place, so their order can't be changed. Callers resolve a whole paragraph but call Order for one
 * line at a time, once the text is broken.
 */
using System.Text;
using static Vineyard.Scene.BidiClass;

namespace Vineyard.Scene;

/// <summary>
/// The order in which the characters of a text are seen, where some are written from right to left: the Unicode Bidirectional Algorithm,
/// whole, with its rules named as there. Characters have levels; odd ones run to the left.
/// </summary>
public static class Bidi
{
    /// <summary>
    /// The deepest level that signs can open. Letters and numbers may still go above it, 124 + 2 or
    /// 125 + 1, so levels reach 126 and fit a byte.
    /// </summary>
    const int DeepestLevel = 125, MostOpenBrackets = 63;

    // Opening and closing in turn. The last two are other signs for the pair before them.
    const string Brackets = "()[]{}༺༻༼༽᚛᚜⁅⁆⁽⁾₍₎⌈⌉⌊⌋❨❩❪❫❬❭❮❯❰❱❲❳❴❵⟅⟆⟦⟧⟨⟩⟪⟫⟬⟭⟮⟯⦃⦄⦅⦆⦇⦈⦉⦊⦋⦌⦍⦐⦏⦎⦑⦒⦓⦔⦕⦖⦗⦘⧘⧙⧚⧛⧼⧽⸢⸣⸤⸥⸦⸧⸨⸩"
        + "⹕⹖⹗⹘⹙⹚⹛⹜《》「」『』【】〔〕〖〗〘〙〚〛﹙﹚﹛﹜﹝﹞（）［］｛｝｟｠｢｣〈〉\u2329\u232A";

    /// <summary>What keeps a text in the middle of others from mixing with them.</summary>
    public const char FirstStrongIsolate = '\u2068', PopDirectionalIsolate = '\u2069';

    /// <summary>False for nearly all texts, whose characters just follow each other.</summary>
    public static bool MayRunLeft(ReadOnlySpan<char> text) =>
        text.IndexOfAnyInRange('\u0590', '\u08FF') >= 0 || text.IndexOfAnyInRange('\uFB1D', '\uFDFF') >= 0 || text.IndexOfAnyInRange('\uFE70', '\uFEFE') >= 0
        || text.IndexOfAnyInRange('\uD802', '\uD83B') >= 0 || text.IndexOfAny("\u200F\u202B\u202E\u2067") >= 0;

    /// <summary>Has no picture, and works on the order alone.</summary>
    public static bool IsInvisible(char letter) => letter is '\u061C' or '\u200E' or '\u200F' or (>= '\u202A' and <= '\u202E') or (>= '\u2066' and <= '\u2069');

    /// <summary>Finds the level of each character of a paragraph, as if it were one line. Gives the paragraph's own level.</summary>
    /// <param name="direction">0 or 1; else the first letter decides.</param>
    public static byte Resolve(ReadOnlySpan<char> text, Span<byte> levels, int direction = -1)
    {
        var classes = new BidiClass[text.Length];
        for (var i = 0; i < text.Length; i++)
        {
            // Half a surrogate pair standing alone is decoded as U+FFFD with a length of 1, so the
            // loop moves on without an exception.
            Rune.DecodeFromUtf16(text[i..], out var letter, out var length);
            classes[i] = BidiClasses.Of(letter);
            if (length == 2)
                classes[++i] = BN;      // it takes the level of its first half
        }
        return Resolve(classes, text, levels, direction);
    }

    /// <inheritdoc cref="Resolve(ReadOnlySpan{char}, Span{byte}, int)"/>
    /// <param name="text">Tells where the brackets are; may be empty.</param>
    public static byte Resolve(BidiClass[] classes, ReadOnlySpan<char> text, Span<byte> levels, int direction = -1) =>
        new Paragraph([.. classes], classes, text.ToString(), direction).Resolve(levels);

    /// <summary>Rule L2: the places of a line's parts, from left to right.</summary>
    public static int[] Order(IReadOnlyList<byte> levels)
    {
        // Entry n of the result tells which part stands n-th from the left. Levels 1, 2, 2, a
        // letter and two digits, first become 0, 2, 1 at level 2 and then 1, 2, 0 at level 1: the
        // digits keep their own order and stand left of the letter.
        int[] order = [.. Enumerable.Range(0, levels.Count)];
        // From the deepest level down to 1, each stretch at or above the level is turned around,
        // so deeper stretches are turned again with those around them. Without parts the highest
        // level counts as 0 and nothing happens.
        for (var level = levels.DefaultIfEmpty().Max(); level > 0; level--)
            for (var from = 0; from < order.Length; from++)
            {
                var to = from;
                while (to < order.Length && levels[order[to]] >= level)
                    to++;
                Array.Reverse(order, from, to - from);
                // The part at this place is below the level, or there is none, so the loop may
                // step over it.
                from = to;
            }
        return order;
    }

    /// <param name="types">Change from rule to rule.</param>
    /// <param name="classes">What they were.</param>
    sealed class Paragraph(BidiClass[] types, BidiClass[] classes, string text, int direction)
    {
        /// <summary>
        /// Both are needed: an override turns even an isolate sign into L or R among the types,
        /// while the sequences must still be joined across it and the end of the line must still
        /// know it. Such questions go to the classes.
        /// </summary>
        readonly BidiClass[] types = types, classes = classes;
        readonly string text = text;
        readonly byte[] levels = new byte[types.Length];
        readonly int[] partners = new int[types.Length];

        public byte Resolve(Span<byte> result)
        {
            // Comes first, since the search for the first strong letter and the joining of
            // sequences both jump from an isolate to its partner.
            MatchIsolates();
            var paragraph = (byte)(direction >= 0 ? direction : FirstStrong(0, types.Length) ?? 0);
            FollowExplicitSigns(paragraph);
            // All sequences are cut before the first is resolved. They compare themselves with the
            // levels of their neighbours as the explicit signs left them, and resolving raises
            // levels in place.
            foreach (var sequence in Sequences(paragraph))
                sequence.Resolve();
            Finish(paragraph);
            levels.CopyTo(result);
            return paragraph;
        }

        static bool OpensIsolate(BidiClass type) => type is LRI or RLI or FSI;

        /// <summary>BD9. An isolate that is never closed has the end as its partner; a closing sign without an isolate has -1.</summary>
        void MatchIsolates()
        {
            var open = new Stack<int>();
            for (var i = 0; i < types.Length; i++)
            {
                partners[i] = -1;
                if (types[i] == B)
                    open.Clear();
                else if (OpensIsolate(types[i]))
                {
                    partners[i] = types.Length;
                    open.Push(i);
                }
                else if (types[i] == PDI && open.TryPop(out var opening))
                    (partners[opening], partners[i]) = (i, opening);
            }
        }

        /// <summary>P2 and P3.</summary>
        byte? FirstStrong(int from, int to)
        {
            // What is inside an isolate doesn't count: the search jumps to its partner and goes on
            // after it. An isolate without an end has the length as its partner, which ends the
            // search.
            for (var i = from; i < to && types[i] != B; i++)
                if (OpensIsolate(types[i]))
                    i = partners[i];
                else if (types[i] is L or R or AL)
                    return (byte)(types[i] == L ? 0 : 1);
            return null;
        }

        /// <summary>X1 to X8. What X9 takes out becomes a BN.</summary>
        void FollowExplicitSigns(byte paragraph)
        {
            // The lowest entry is the paragraph's own and is never taken off, so there is always
            // one to look at.
            var stack = new Stack<(byte Level, BidiClass? Override, bool Isolate)>([(paragraph, null, false)]);
            // Signs that would go too deep are only counted, so that their closing signs don't
            // close something else.
            var (lostIsolates, lostEmbeddings, isolates) = (0, 0, 0);
            for (var i = 0; i < types.Length; i++)
            {
                var type = types[i];
                if (type == PDI)
                {
                    if (lostIsolates > 0)
                        lostIsolates--;
                    else if (isolates > 0)
                    {
                        lostEmbeddings = 0;
                        // Embeddings left open inside the isolate end with it. As isolates is
                        // above 0, its entry is on the stack and the loop stops there.
                        while (!stack.Pop().Isolate)
                        {
                        }
                        isolates--;
                    }
                }
                // Read after a PDI has closed its isolate, so that it gets the level outside, the
                // same as the opening sign.
                var (level, forced, isolate) = stack.Peek();
                levels[i] = level;
                switch (type)
                {
                    case LRE or RLE or LRO or RLO:
                        types[i] = BN;
                        // After one lost sign the following are lost too, even if they would fit:
                        // at level 124 a step to the right is too deep, but one to the left would
                        // give 125.
                        if (Deeper(level, type is RLE or RLO) is { } embedded && lostIsolates + lostEmbeddings == 0)
                            stack.Push((embedded, type switch { LRO => L, RLO => R, _ => null }, false));
                        else if (lostIsolates == 0)
                            lostEmbeddings++;
                        break;
                    case LRI or RLI or FSI:
                        types[i] = forced ?? type;
                        // The search for an FSI's direction reads types further on, which this
                        // loop hasn't changed yet.
                        if (Deeper(level, type == RLI || type == FSI && FirstStrong(i + 1, partners[i]) == 1) is { } isolated && lostIsolates + lostEmbeddings == 0)
                        {
                            isolates++;
                            stack.Push((isolated, null, true));
                        }
                        else
                            lostIsolates++;
                        break;
                    case PDF:
                        types[i] = BN;
                        // A PDF closes a lost embedding first, then a real one, but never an
                        // isolate and nothing from within a lost isolate.
                        if (lostIsolates == 0 && lostEmbeddings > 0)
                            lostEmbeddings--;
                        else if (lostIsolates == 0 && !isolate && stack.Count > 1)
                            stack.Pop();
                        break;
                    case B:
                        levels[i] = paragraph;
                        break;
                    case not BN:
                        types[i] = forced ?? type;
                        break;
                }
            }
        }

        /// <summary>
        /// The next odd level for the left, the next even one for the right: from 0 they are 1 and
        /// 2, from 1 they are 3 and 2. Null when that is too deep.
        /// </summary>
        static byte? Deeper(byte level, bool toTheLeft) =>
            (byte)(toTheLeft ? level + 1 | 1 : level + 2 & ~1) is var next && next <= DeepestLevel ? next : null;

        /// <summary>X10: stretches of one level, joined across the isolates between them.</summary>
        List<Sequence> Sequences(byte paragraph)
        {
            // Characters taken out are skipped, so those on both sides of them count as
            // neighbours. The places ascend, which the binary searches below rely on.
            int[] seen = [.. Enumerable.Range(0, types.Length).Where(i => types[i] != BN)];
            var runs = new List<List<int>>();
            foreach (var (at, i) in seen.Index())
                if (at > 0 && levels[seen[at - 1]] == levels[i])
                    runs[^1].Add(i);
                else
                    runs.Add([i]);
            var beginningAt = runs.ToDictionary(run => run[0]);

            var sequences = new List<Sequence>();
            // A run that begins with the closing sign of an isolate is left out here, because the
            // run with the opening sign takes it in.
            foreach (var run in runs.Where(run => classes[run[0]] != PDI || partners[run[0]] < 0))
            {
                var members = run;
                // The run that ends with an opening sign goes on where the isolate is closed. What
                // lies between has a deeper level, so the closing sign begins a run and is found
                // by its place.
                while (OpensIsolate(classes[members[^1]]) && partners[members[^1]] < types.Length)
                    members = [.. members, .. beginningAt[partners[members[^1]]]];
                var (first, last) = (Array.BinarySearch(seen, members[0]), Array.BinarySearch(seen, members[^1]));
                var before = first == 0 ? paragraph : levels[seen[first - 1]];
                // An isolate still open at the end of the sequence has no continuation, so the
                // paragraph's level stands in for the next one.
                var after = last == seen.Length - 1 || OpensIsolate(classes[members[^1]]) ? paragraph : levels[seen[last + 1]];
                sequences.Add(new(this, [.. members], levels[members[0]], before, after));
            }
            return sequences;
        }

        /// <summary>L1, and the levels of what was taken out.</summary>
        void Finish(byte paragraph)
        {
            // Goes forward, so several such characters in a row all take the level of the last one
            // before them.
            for (var i = 0; i < types.Length; i++)
                if (types[i] == BN)
                    levels[i] = i == 0 ? paragraph : levels[i - 1];
            // White space and signs at the end, or before a tab or a break, go back to the
            // paragraph's level. This asks the classes, since the types of white space have been
            // overwritten by now.
            var trailing = true;
            for (var i = types.Length - 1; i >= 0; i--)
            {
                if (classes[i] is S or B)
                    trailing = true;
                else if (classes[i] is not (WS or BN or PDI or PDF or LRE or RLE or LRO or RLO) && !OpensIsolate(classes[i]))
                    trailing = false;
                if (trailing)
                    levels[i] = paragraph;
            }
        }

        /// <param name="members">The places in the paragraph.</param>
        sealed class Sequence(Paragraph paragraph, int[] members, byte level, byte before, byte after)
        {
            /// <summary>
            /// The higher of the two levels at a border decides its direction: level 0 beside level
            /// 1 gives R.
            /// </summary>
            readonly BidiClass start = DirectionOf(Math.Max(level, before)), end = DirectionOf(Math.Max(level, after)), own = DirectionOf(level);

            BidiClass this[int at]
            {
                // Places just outside the sequence answer with the direction of its border, so the
                // rules need no special case at the ends. Only places inside may be set.
                get => at < 0 ? start : at >= members.Length ? end : paragraph.types[members[at]];
                set => paragraph.types[members[at]] = value;
            }

            public void Resolve()
            {
                ResolveMarksAndNumbers();
                ResolveSeparators();
                ResolveBrackets();
                ResolveNeutrals();
                // By now only L, R, EN and AN are left. At level 0 an R goes to 1 and a number to
                // 2; at level 1 an L or a number goes to 2.
                for (var i = 0; i < members.Length; i++)        // I1 and I2
                    paragraph.levels[members[i]] += (byte)(this[i] == own ? 0 : this[i] is L or R ? 1 : own == L ? 2 : 1);
            }

            static BidiClass DirectionOf(int level) => level % 2 == 0 ? L : R;
            static BidiClass Strong(BidiClass type) => type is EN or AN ? R : type;
            static bool IsNeutral(BidiClass type) => type is B or S or WS or ON or PDI || OpensIsolate(type);

            /// <summary>W1 to W3.</summary>
            void ResolveMarksAndNumbers()
            {
                // Goes forward, so a row of marks takes the type of the character that carries
                // them; a mark at the very start takes that of the border.
                for (var i = 0; i < members.Length; i++)
                    if (this[i] == NSM)
                        this[i] = i > 0 && (OpensIsolate(this[i - 1]) || this[i - 1] == PDI) ? ON : this[i - 1];
                var last = start;
                for (var i = 0; i < members.Length; i++)
                    if (this[i] is L or R or AL)
                        last = this[i];
                    else if (this[i] == EN && last == AL)
                        this[i] = AN;
                // Only now, as the loop before must still tell AL from R to change the numbers
                // after it.
                for (var i = 0; i < members.Length; i++)
                    if (this[i] == AL)
                        this[i] = R;
            }

            /// <summary>W4 to W7.</summary>
            void ResolveSeparators()
            {
                // Just a single separator between two numbers of one kind joins them: the comma in
                // 1,2 becomes EN, while those in 1,,2 stay.
                for (var i = 1; i < members.Length - 1; i++)
                    if (this[i - 1] == this[i + 1] && (this[i] == CS && this[i - 1] is EN or AN || this[i] == ES && this[i - 1] == EN))
                        this[i] = this[i - 1];
                for (var i = 0; i < members.Length; i++)
                {
                    var to = i;
                    while (to < members.Length && this[to] == ET)
                        to++;
                    if (i > 0 && this[i - 1] == EN || to < members.Length && this[to] == EN)
                        for (; i < to; i++)
                            this[i] = EN;
                    // Skips the rest of a row that was left as it is. Where no ET stands at i, to
                    // - 1 lies before it, and without Max the loop would never move on.
                    i = Math.Max(i, to - 1);
                }
                var last = start;
                for (var i = 0; i < members.Length; i++)
                    if (this[i] is L or R)
                        last = this[i];
                    else if (this[i] is ES or ET or CS)
                        this[i] = ON;
                    else if (this[i] == EN && last == L)
                        this[i] = L;
            }

            /// <summary>N0.</summary>
            void ResolveBrackets()
            {
                foreach (var (opening, closing) in Pairs())
                {
                    // Numbers count as R here. With nothing strong inside, the pair is left to the
                    // rule for neutrals.
                    var inside = Enumerable.Range(opening + 1, closing - opening - 1).Select(i => Strong(this[i])).Where(type => type is L or R).ToList();
                    if (inside.Count == 0)
                        continue;
                    // Ends at -1 at the latest, where the border gives L or R.
                    var context = opening - 1;
                    while (context >= 0 && Strong(this[context]) is not (L or R))
                        context--;
                    // The sequence's own direction wins if it is found inside. Otherwise only the
                    // opposite one is there, and it wins unless the text before the bracket has
                    // the own one: at level 0, an R in brackets after an L gives L.
                    var found = inside.Contains(own) || Strong(this[context]) == own ? own : own == L ? R : L;
                    foreach (var bracket in new[] { opening, closing })
                    {
                        this[bracket] = found;
                        // Marks on a bracket took its old type earlier and have to follow it now.
                        for (var i = bracket + 1; i < members.Length && paragraph.classes[members[i]] == NSM; i++)
                            this[i] = found;
                    }
                }
            }

            /// <summary>BD16.</summary>
            List<(int Opening, int Closing)> Pairs()
            {
                var (open, pairs) = (new List<(int At, int Pair)>(), new List<(int, int)>());
                for (var i = 0; i < members.Length && members[i] < paragraph.text.Length; i++)
                {
                    var sign = this[i] == ON ? Brackets.IndexOf(paragraph.text[members[i]]) : -1;
                    if (sign < 0)
                        continue;
                    // Gives the last two signs the number of the pair before them. With 10 signs,
                    // 8 and 9 would both become 7, and 7 / 2 is 3, as for 6 and 7.
                    var pair = Math.Min(sign, Brackets.Length - 3) / 2;
                    if (sign % 2 == 0)
                    {
                        // One opening bracket too many gives up all pairs of the sequence, also
                        // those already found.
                        if (open.Count == MostOpenBrackets)
                            return [];
                        open.Add((i, pair));
                    }
                    else if (open.FindLastIndex(opening => opening.Pair == pair) is >= 0 and var opening)
                    {
                        pairs.Add((open[opening].At, i));
                        // Brackets opened within the pair and not closed are dropped with it: in (
                        // [ ) ] only the round ones match.
                        open.RemoveRange(opening, open.Count - opening);
                    }
                }
                // They were found in the order of their closing. Sorted by opening, an outer pair
                // is set before the inner one, which may then take it as its context.
                pairs.Sort();
                return pairs;
            }

            /// <summary>N1 and N2.</summary>
            void ResolveNeutrals()
            {
                for (var i = 0; i < members.Length; i++)
                {
                    var to = i;
                    while (to < members.Length && IsNeutral(this[to]))
                        to++;
                    // Neutrals between two equal directions take that direction, with numbers as
                    // R; others take the sequence's own. Where i isn't neutral, to equals i and
                    // nothing is set.
                    var between = Strong(this[i - 1]) == Strong(this[to]) ? Strong(this[to]) : own;
                    for (; i < to; i++)
                        this[i] = between;
                }
            }
        }
    }
}
