/*
 * Explains edition 2 in the same two-column layout as the older text, sharing the introduction,
 * the drawing of the way and the table of throws. Two flags shape most of it: `sharib` says that
 * all pieces walk from the start, which removes everything about freeing them, and `oct31`
 * switches several sentences on steps back, the house, teams and the end. When a flag gains a new
 * effect in the game, the sentences that depend on it have to follow here.
 */
import {useLingui} from '@lingui/react/macro'
import type {SigRules} from '@/lib/voz/engine/rules'
import {LATIN} from '@/lib/voz/words/say'
import {Block, Columns, Line} from './blocks'
import {InShort, Throws, Way} from './common'
import {bakrLine, farwaLine, hmarLine, hmarLineV2, sigLineV2} from './throws'

/** The rules of edition 2. */
export function RulesV2({rules}: {rules: SigRules}) {
  const {t, i18n} = useLingui()
  // Bound because the line helpers call it without its object.
  const translate = i18n._.bind(i18n)
  // `bagraFrees` and `hajbaFrees` matter only without `sharib`; with it, no piece waits at home
  // and both numbers are replaced by 0 below.
  const {holes, sharib, oct31, bagraFrees, hajbaFrees, endgame} = rules
  const {bgar, farwa} = LATIN
  // Covers every ending but 'count', so an added kind of ending would be described as a duel of
  // sticks until it gets its own text.
  const isDuel = endgame !== 'count'
  // Under `sharib` all four special throws change their wording together. A 0 makes the helpers
  // leave out freed pieces: with `bagraFrees` at 2, eight bare sticks read "frees 2 pieces" and a
  // four cancels that, while 0 gives only another throw, and a four after it doesn't count. The
  // donkey takes its shorter line, as there are no freed pieces to speak of. The last line needs
  // both `isDuel` and `oct31`, because it qualifies the duel sentence just above it.
  return (
    <Columns
      first={
        <>
          <InShort />
          <Way holes={holes} />
          <Throws
            sig={sigLineV2(translate, !sharib)}
            bare={bakrLine(translate, sharib ? 0 : bagraFrees)}
            carved={farwaLine(translate, sharib ? 0 : hajbaFrees)}
            donkey={sharib ? hmarLine(translate) : hmarLineV2(translate)}
          />
        </>
      }
      second={
        <>
          <Block title={t`Moving`}>
            <Line>
              {sharib
                ? t`All your pieces may walk from the first throw on.`
                : t`Your pieces wait at home until a throw frees them, the foremost first. They come out when your throws are over.`}
            </Line>
            <Line>{t`Each number moves one piece, in whatever order you like. One piece may use them all. What no piece can use is lost.`}</Line>
            <Line>{t`You may walk past any piece, but never end on one of your own. A two never leads from one row into the next.`}</Line>
          </Block>
          <Block title={t`Taking`}>
            <Line>{t`In the four ringed corners of the drawing nobody is taken: both pieces stay there.`}</Line>
            <Line>
              {oct31
                ? t`Once in a match, each piece may step back within the two middle rows, if it takes one there.`
                : t`Once in a match, each player may step back with a piece within the two middle rows, if it takes one there.`}
            </Line>
          </Block>
          <Block title={t`In their house`}>
            <Line>{t`There only a two or a three moves a piece.`}</Line>
            <Line>
              {oct31 &&
                t`When none of your free pieces is left in the middle rows, and you have two or more, one in their house may set out again: with any number, round the last two rows.`}
            </Line>
          </Block>
          <Block title={t`In teams`}>
            <Line>
              {oct31
                ? t`The players of a side play one after the other. Then it is the other side’s turn.`
                : t`The sides take turns, and so do the players of each side.`}
            </Line>
            <Line>
              {sharib
                ? t`Everybody may move all the pieces of their side.`
                : t`You move the pieces that you freed yourself. Without any, you need a sig, a ${bgar} or a ${farwa}.`}
            </Line>
            <Line>
              {!sharib &&
                t`Redouf: anybody still playing can share the next piece they free with a partner who has lost theirs.`}
            </Line>
          </Block>
          <Block title={t`The end`}>
            <Line>{t`A side without pieces has lost.`}</Line>
            <Line>{t`Atyar comes when all pieces stand in the other side’s house, or when the sides can’t meet any more.`}</Line>
            <Line>
              {isDuel
                ? t`Then only the sticks decide: a four takes a piece and gives you another throw. With anything else the turn passes.`
                : t`Then the side with more pieces left wins.`}
            </Line>
            <Line>
              {isDuel &&
                oct31 &&
                t`That other throw settles it: if it is a donkey, the piece goes back.`}
            </Line>
          </Block>
        </>
      }
    />
  )
}
