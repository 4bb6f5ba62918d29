/*
 * Draws the row at the top of a profile: a ringed face, the name, a line with a note and the
 * joining month, and the rank. With a `skin` the face is an initial on that cloth, otherwise the
 * person's picture or letter. A screen reader meets the row as one element and hears the label,
 * the note and the rank.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {SHEET} from '@/components/MirvakSheet'
import {InitialFace} from '@/components/people/InitialsFace/InitialFace'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import type {SigPlayerRecord} from '@/lib/voz/api/players'
import {S, SFONT, scap} from '@/lib/voz/look/look'
import {sayName} from '@/lib/voz/table/say-name'
import {PersonFace} from './PersonFace'

/** Below this height of the window a profile takes less room. */
const COMPACT_BELOW = 380
/**
 * The limit itself is not compact: 379 is, 380 is not.
 */
export const compactProfile = (height: number) => height < COMPACT_BELOW

interface Props {
  /** What a screen reader says of the card. */
  label: string
  did: string
  name: string
  avatar?: string | null
  /** The day on which they joined, "2026-01-14". */
  since?: string | null
  numbers?: SigPlayerRecord | null
  /**
   * Shown unless this is false; a missing rank shows nothing either way.
   */
  showRank?: boolean
  note?: string
  /** The cloth of a face of the house. */
  skin?: number
  compact?: boolean
}

const RING = 2

/** Who it is: the top of every profile at the tables. */
export function ProfileHero(props: Props) {
  const {label, did, name, avatar, since, numbers, showRank = true, note, skin, compact} = props
  const {t, i18n} = useLingui()
  const {listed, row, inLine} = useReading()
  const size = compact ? 52 : 72
  // The border takes one RING on each side and the gap to the face another. A face of 72 gives 80:
  // less 4 of border, 76 remain, which leaves 2 free all round. A compact one of 52 gives 60.
  const side = size + 4 * RING
  // Noon in UTC, also written out in UTC, keeps the month apart from the device's time zone.
  // Otherwise "2026-02-01" could read as January to the west of Greenwich.
  const month =
    since && i18n.date(`${since}T12:00:00Z`, {month: 'long', year: 'numeric', timeZone: 'UTC'})
  // Either part may be missing; without both, the text is not drawn at all.
  const line = inLine(note, month && t`Here since ${month}`)
  // Already formatted for the reader's language. A rank of 0 counts as none, so neither the badge
  // nor the spoken words mention it.
  const rank = showRank && numbers?.rank ? i18n.number(numbers.rank) : undefined
  return (
    <View
      accessible
      accessibilityRole="header"
      accessibilityLabel={listed([label, note, rank && t`Rank ${rank}`])}
      testID="sigProfileHero"
      style={[row, styles.hero]}
    >
      <View style={[styles.ring, {width: side, height: side, borderRadius: scap(side)}]}>
        {skin === undefined ? (
          <PersonFace did={did} name={name} avatar={avatar} size={size} noBorder />
        ) : (
          <InitialFace name={name} skin={skin} size={size} />
        )}
      </View>
      <View style={[a.flex_1, {gap: 2}]}>
        <Text emoji numberOfLines={2} style={[styles.name, compact && styles.less]}>
          {sayName(name) || '·'}
        </Text>
        {!!(note || month) && (
          <Text numberOfLines={2} style={styles.note}>
            {line}
          </Text>
        )}
      </View>
      {rank && (
        <View style={styles.rank}>
          <Text numberOfLines={1} maxFontSizeMultiplier={1.3} style={styles.place}>
            {t`No. ${rank}`}
          </Text>
        </View>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  hero: {alignItems: 'center', gap: 14, paddingHorizontal: SHEET.SIDE, paddingVertical: 6},
  ring: {
    borderWidth: RING,
    borderColor: S.gold,
    alignItems: 'center',
    justifyContent: 'center',
  },
  name: {color: S.text, fontSize: 22, lineHeight: 27, fontWeight: '700'},
  less: {fontSize: 19, lineHeight: 24},
  note: {color: S.textSoft, fontSize: SFONT.mid, lineHeight: 19},
  rank: {
    paddingHorizontal: 12,
    paddingVertical: 6,
    borderRadius: 15,
    backgroundColor: 'rgba(232, 182, 90, 0.18)',
  },
  place: {color: S.goldBright, fontSize: SFONT.mid, fontWeight: '700'},
})
