/*
 * Turns the rules of a match into text that a newcomer can read, in two columns of titled blocks.
 * `Rules` picks the text by edition: 2 has a component of its own, and everything else gets the
 * older text here. Fixed sentences stand beside ones chosen by flags of `rules`; a sentence that
 * doesn't apply becomes `false`, which `Line` renders as nothing. Lines about the throws come from
 * the helpers in `throws`, which take the translate function as an argument.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import type {SigRules} from '@/lib/voz/engine/rules'
import {CALM_LIMIT} from '@/lib/voz/engine/turn'
import {LATIN} from '@/lib/voz/words/say'
import {Block, Columns, Line} from './blocks'
import {InShort, Throws, Way} from './common'
import {RulesV2} from './RulesV2'
import {carvedLine, cowLine, hmarLine, sigLineV2} from './throws'

/** How a match is played by these rules, for somebody who has never seen the game. */
export const Rules = ({rules}: {rules: SigRules}) =>
  rules.edition === 2 ? <RulesV2 rules={rules} /> : <RulesV1 rules={rules} />

/**
 * Rendered as a component, not called as a function, so its hooks belong to it alone and the
 * edition can change without upsetting the order of hooks in `Rules`.
 */
function RulesV1({rules}: {rules: SigRules}) {
  const {t, i18n} = useLingui()
  // The helpers call this as a plain function, so the method must be bound or it would lose its
  // `this`.
  const translate = i18n._.bind(i18n)
  // `hajbaBanked` changes when pieces come out, not how many: with it, the line for all sticks
  // carved says they are free at the end of the throws unless a donkey comes; without it, they are
  // freed by the throw itself.
  const {holes, openStart, sevenStart, openAllSame, bagraFrees, hajbaFrees, hajbaBanked} = rules
  // `endgame` has one named case, 'count', where the side with more pieces wins. Whatever else it
  // holds gets the sentence about the sticks deciding.
  const {firstEntry, hmarHouse, endgame} = rules
  // These two words are put into the translated sentences as values, so translators place them but
  // don't translate them.
  const {bgar, farwa} = LATIN
  // The opening has three cases. With `openStart` one piece is free and both lines about beginning
  // fall away. Without it the line on what begins the game shows, and `sevenStart` adds the one on
  // seven sticks. There `plural` picks the form: an `openAllSame` of 1 gives "1 piece", 2 gives "2
  // pieces".
  return (
    <Columns
      first={
        <>
          <InShort />
          <Way holes={holes} />
          <Throws
            sig={sigLineV2(translate)}
            bare={cowLine(translate, bagraFrees)}
            carved={carvedLine(translate, hajbaFrees, hajbaBanked)}
            donkey={hmarLine(translate)}
          />
        </>
      }
      second={
        <>
          <Block title={t`Moving`}>
            <Line>
              {openStart
                ? t`One of your pieces is free from the start. The others wait at home until a throw frees them, the foremost first.`
                : t`Your pieces wait at home until a throw frees them, the foremost first.`}
            </Line>
            <Line>
              {!openStart &&
                t`A sig, a ${bgar} or a ${farwa} begins the game for your side. Until then any other throw passes the turn.`}
            </Line>
            <Line>
              {!openStart &&
                sevenStart &&
                t`Until then you throw seven sticks, and a ${bgar} or a ${farwa} frees ${plural(openAllSame, {one: '# piece', other: '# pieces'})}.`}
            </Line>
            <Line>{t`Each number moves one piece, in whatever order you like. One piece may use them all. What no piece can use is lost.`}</Line>
            <Line>{t`You may walk past any piece, but never end on one of your own.`}</Line>
          </Block>
          <Block title={t`Taking`}>
            <Line>{t`In the four ringed corners of the drawing nobody is taken: both pieces stay there.`}</Line>
            <Line>
              {firstEntry && t`Your first piece to reach their house takes what it lands on.`}
            </Line>
          </Block>
          <Block title={t`In their house`}>
            <Line>
              {hmarHouse
                ? t`There a piece moves and takes only with a two, unless it is your only free one. A two never leads into the house.`
                : t`There only a two takes a piece. A two never leads into the house.`}
            </Line>
            <Line>{t`Your only free piece doesn’t stop at the end of the way: it goes on round the last two rows.`}</Line>
          </Block>
          <Block title={t`In teams`}>
            <Line>{t`The sides take turns, and so do the players of each side.`}</Line>
            <Line>{t`Everybody may move all the pieces of their side.`}</Line>
          </Block>
          <Block title={t`The end`}>
            <Line>{t`A side without pieces has lost.`}</Line>
            <Line>{t`Atyar comes when the sides can’t meet any more. From then on a four doesn’t count, and each piece may step back once, if it takes one there.`}</Line>
            <Line>
              {endgame === 'count'
                ? t`When nothing can be taken any more, or nothing was for ${CALM_LIMIT} turns, the side with more pieces left wins.`
                : t`When nothing can be taken any more, or nothing was for ${CALM_LIMIT} turns, only the sticks decide: a four takes a piece and gives you another throw.`}
            </Line>
          </Block>
        </>
      }
    />
  )
}
