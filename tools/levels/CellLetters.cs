using Velmora.Game.Match3.Model;

namespace Velmora.Tools.Levels;

/// <summary>The cells of one level in letters, there and back. The two ends of a portal find each other by their number.</summary>
public sealed class CellLetters
{
    /// <summary>While drawing: the entries of the portals, in the order of their numbers.</summary>
    private readonly List<GridPosition> _entries = [];

    /// <summary>While reading: the ends of portals by their number.</summary>
    private readonly List<(int number, PortalAdditionalData end)> _ends = [];

    public string write(LevelCell cell)
    {
        var text = string.Concat((cell.modifiers
            ?? []).Select(element => element.portalData is { } end ? writePortal(cell, end) : ElementLetters.write(element)));
        if (cell.entity is { } piece)
            text += writePiece(piece) + string.Concat((piece.modifiers ?? [])
                .Select(cover =>
                    new Token(LevelSymbols.symbolOf(LevelSymbols.covers, cover.entityModifierType), number: Token.unlessOne(cover.hp))));
        text += string.Concat(LevelSymbols.WALLS.Where((_, bit) => (cell.walls >> bit & 1) != 0));
        return text.Length == 0 ? $"{LevelSymbols.FREE}" : text;
    }

    /// <summary>Null where there is no cell.</summary>
    public LevelCell? read(string word, int x, int y)
    {
        if (word == $"{LevelSymbols.HOLE}")
            return null;
        var cell = new LevelCell { position = [x, y] };
        foreach (var token in Token.split(word))
        {
            try
            {
                add(cell, token);
            }
            catch (FormatException error)
            {
                throw new FormatException($"'{token}' in cell {cell}: {error.Message}", error);
            }
        }
        return cell;
    }

    private Token writePortal(LevelCell cell, PortalAdditionalData end)
    {
        var entry = end.isInType ? cell.gridPosition : end.supporterPosition.position;
        if (!_entries.Contains(entry))
            _entries.Add(entry);
        return new Token(end.isInType ? LevelSymbols.PORTAL_ENTRY : LevelSymbols.PORTAL_EXIT, number: _entries.IndexOf(entry) + 1);
    }

    private static Token? writePiece(LevelEntity piece) => piece.entityType switch
    {
        EntityTypes.NONE => piece.modifiers is { Length: > 0 } ? null : new Token(LevelSymbols.ANY_GEM),
        EntityTypes.GEM => new Token(LevelSymbols.GEMS[piece.subtype]),
        EntityTypes.BONUS => new Token(LevelSymbols.BONUSES[piece.subtype]),
        var type =>
            new Token(LevelSymbols.symbolOf(LevelSymbols.pieces, type), piece.gemColor,
                Token.unlessOne(type == EntityTypes.INGREDIENT ? piece.subtype : piece.hp)),
    };

    private void add(LevelCell cell, Token token)
    {
        if (LevelSymbols.colored.Contains(token.symbol) && token.color == GemColors.NONE)
            throw new FormatException("it needs a colour");
        if (LevelSymbols.typeOf(LevelSymbols.elements, token.symbol) is { } type)
            cell.modifiers =
                [.. cell.modifiers ?? [], type == CellModifierTypes.PORTAL ? readPortal(cell, token) : ElementLetters.read(type, token)];
        else if (token.details != "")
            throw new FormatException("it takes no brackets");
        else if (LevelSymbols.WALLS.IndexOf(token.symbol) is var wall and >= 0)
            cell.walls |= (byte)(1 << wall);
        else if (LevelSymbols.typeOf(LevelSymbols.covers, token.symbol) is { } cover)
            (cell.entity ??= new LevelEntity()).modifiers =
                [.. cell.entity.modifiers ?? [], new Modifier { type = (int)cover, hp = token.number ?? 1 }];
        else if (token.symbol != LevelSymbols.FREE)
            cell.entity = cell.entity == null ? readPiece(token) : throw new FormatException("the cell has its piece already");
    }

    private static LevelEntity readPiece(Token token)
    {
        if (token.symbol == LevelSymbols.ANY_GEM)
            return new LevelEntity();
        if (LevelSymbols.GEMS.IndexOf(token.symbol) is var gem and > 0)
            return new LevelEntity { type = (int)EntityTypes.GEM, subtype = gem };
        if (LevelSymbols.BONUSES.IndexOf(token.symbol) is var bonus and > 0)
            return new LevelEntity { type = (int)EntityTypes.BONUS, subtype = bonus };
        return (LevelSymbols.typeOf(LevelSymbols.pieces, token.symbol) ?? throw new FormatException("it stands for nothing")) switch
        {
            EntityTypes.BALL => new LevelEntity { type = (int)EntityTypes.BALL, subtype = (int)token.color, hp = token.number ?? 1 },
            var type and (EntityTypes.TULIP or EntityTypes.KEY or EntityTypes.CRYSTAL) => new LevelEntity { type = (int)type },
            var type => new LevelEntity { type = (int)type, subtype = token.number ?? 1 },
        };
    }

    private Modifier readPortal(LevelCell cell, Token token)
    {
        var end = new PortalAdditionalData
        {
            isInType = token.symbol == LevelSymbols.PORTAL_ENTRY,
            myPosition = new SimpleVectorInt(cell.x, cell.y),
        };
        var number = token.number ?? 1;
        foreach (var (_, other) in _ends.Where(known => known.number == number))
            (end.supporterPosition, other.supporterPosition) = other.isInType != end.isInType
                ? (other.myPosition, end.myPosition)
                : throw new FormatException("that end of the portal is there already");
        _ends.Add((number, end));
        return new Modifier { type = (int)CellModifierTypes.PORTAL, portalData = end };
    }
}
