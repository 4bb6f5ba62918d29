/*
 * Holds the blocks that the rules of both editions share: the game in short, the table of throws
 * and the drawing of the way. What differs between editions comes in through props, as finished
 * sentences for the throws and as the number of holes in a row. The pictures come from `drawings`
 * and the fixed lines from `throws`, so the blocks themselves only put words and pictures
 * together.
 */
import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {S, SFONT, SRADIUS} from '@/lib/voz/look/look'
import {LATIN, SAY} from '@/lib/voz/words/say'
import {Block, Line} from './blocks'
import {MiniSticks, PathDiagram, ThrowRow} from './drawings'
import {fourLineV2, numbersLine, throwName} from './throws'

/** The whole game in three sentences, for somebody who has never seen it. */
export function InShort() {
  const {t} = useLingui()
  return (
    <Block title={t`In short`}>
      <Line>{t`Take all the pieces of the other side.`}</Line>
      <Line>{t`Throw the sticks and count the bare ones: one of your pieces walks that many holes. If it ends on a piece of theirs, that one is taken.`}</Line>
    </Block>
  )
}

/**
 * Only the throws whose effect depends on the rules are passed in, already translated. The rows
 * for the plain numbers and for the four read the same in both editions, so `Throws` fills them
 * itself.
 */
interface ThrowsProps {
  /** What each throw does by these rules. */
  sig: string
  /**
   * For eight bare sticks.
   */
  bare: string
  /**
   * For no bare stick.
   */
  carved: string
  /**
   * For two bare sticks.
   */
  donkey: string
  children?: ReactNode
}

/** All throws, with what the table calls when they fall. */
export function Throws({sig, bare, carved, donkey, children}: ThrowsProps) {
  const {t, i18n} = useLingui()
  const {either} = useReading()
  const translate = i18n._.bind(i18n)
  // Gives `either` two forms to choose from: the cry followed by the word for it, and the cry
  // alone. The `false` asks for the form for a line read from the left, where the cry is isolated
  // so that its direction can't disturb the word behind it.
  const called = (cry: string, word: string) => either(throwName(cry, word, false), cry)
  // One row stands for 3, 5 and 6, drawn with three bare sticks. Seven has no place there because
  // it leaves a single carved stick, which is one unlike the others and so a sig, drawn here with
  // one bare.
  return (
    <Block title={t`The sticks`}>
      <Line>{t`You throw eight sticks. Each has a bare and a carved side.`}</Line>
      <Sides />
      {children}
      <ThrowRow bare={3} name="3 · 5 · 6" meaning={numbersLine(translate)} />
      <ThrowRow bare={4} name="4" meaning={fourLineV2(translate)} />
      <ThrowRow bare={1} name={called(SAY.sig, t`Sig`)} meaning={sig} />
      <ThrowRow bare={8} name={called(SAY.bakr, LATIN.bgar)} meaning={bare} />
      <ThrowRow bare={0} name={called(SAY.farwa, LATIN.farwa)} meaning={carved} />
      <ThrowRow bare={2} name={called(SAY.hmar, t`Donkey`)} meaning={donkey} />
    </Block>
  )
}

/** Which side of a stick is which. */
function Sides() {
  const {t} = useLingui()
  const {row} = useReading()
  // With a `count` of 1, `bare` acts as a switch: 1 paints the single stick as bare, 0 as carved.
  const sides = [
    {bare: 1, word: t`bare`},
    {bare: 0, word: t`carved`},
  ]
  return (
    <View style={[styles.sides, row]}>
      {sides.map(({bare, word}) => (
        <View key={word} style={[styles.side, row]}>
          <MiniSticks bare={bare} count={1} />
          <Text style={styles.word}>{word}</Text>
        </View>
      ))}
    </View>
  )
}

/** Where the pieces walk. */
export function Way({holes}: {holes: number}) {
  const {t} = useLingui()
  // The labels follow the drawing, which puts one's own row at the bottom and the far row at the
  // top. `holes` becomes its number of columns, so the picture matches the board being played.
  return (
    <Block title={t`The way`}>
      <View style={styles.way}>
        <Text style={styles.end}>{t`Their house`}</Text>
        <PathDiagram cols={holes} />
        <Text style={styles.end}>{t`Your own row`}</Text>
      </View>
      <Line>{t`Your pieces walk along your own row, back through the next one, out again through the third, and into the far row: their house.`}</Line>
      <Line>{t`The other side comes towards you in the same way.`}</Line>
    </Block>
  )
}

const styles = StyleSheet.create({
  sides: {gap: 20, flexWrap: 'wrap'},
  side: {alignItems: 'center', gap: 8},
  way: {
    paddingVertical: 8,
    borderRadius: SRADIUS.tile,
    borderCurve: 'continuous',
    backgroundColor: S.sandEdgeTop,
  },
  end: {color: S.textSoft, fontSize: SFONT.small, lineHeight: 16, textAlign: 'center'},
  word: {color: S.textSoft, fontSize: SFONT.body, lineHeight: 18},
})
