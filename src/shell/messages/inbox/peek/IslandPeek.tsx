/*
 * Draws one island row from a plain Peek object: a face with an optional count badge, a line with
 * title and meta, a subtitle, and an optional round button at the end. IslandPeek lays out the row
 * and hands the parts to Face, Badge and PeekExpand, which keep no state of their own. The row and
 * its end button are separate press targets, both wired through useIslandPress. Sizes start from
 * ISLAND_ROW, and the sides come from useReading, so the row can follow the reading direction.
 */
import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {LinearGradient} from 'expo-linear-gradient'
import type {ReactNode} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {ChevronRight_Stroke2_Corner0_Rounded as Chevron} from '@/components/icons/ChevronRight'
import type {IconComponent} from '@/components/icons/template'
import {useIslandPress} from '@/components/island/press'
import {circleTint} from '@/components/island/tint'
import {useReading} from '@/components/kit/reading'
import {SHEET_INKS} from '@/components/MirvakSheet/ink'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {atoms as a, STATUS_FILL, transparentifyColor, useTheme} from '@/components/theme'
import {ISLAND_ROW} from './row'

/**
 * The shapes carry no tag: Face tells them apart by which key is there, in the order avatar, icon,
 * cover, own. An avatar of null must therefore still be passed as a key, or the face would not be
 * taken for an avatar.
 */
export type PeekFace =
  | {avatar: string | null; name?: string}
  | {icon: IconComponent}
  | {cover: string}
  | {own: ReactNode}

export interface Peek {
  testID: string
  face: PeekFace
  title: string
  /** At the end of the title's line. */
  meta?: string
  /** It calls for something to be done. */
  strong?: boolean
  subtitle: string
  /**
   * Left out it counts as 0, and 0 draws no badge.
   */
  count?: number
  accessibilityHint: string
  onPress: () => void
  /**
   * Its presence alone brings the end button and shortens the texts to make room for it.
   */
  onExpand?: () => void
  /**
   * Read out for the end button; the title stands in when it is left out, and without onExpand it
   * has no effect.
   */
  expandLabel?: string
}

const {CIRCLE, GUTTER, LINE} = ISLAND_ROW
/**
 * Width of the end button, fade included. It is laid over the row, so the texts have to leave this
 * space free themselves.
 */
const EDGE = 76
/**
 * The highest number a badge writes out: 99 shows as 99, 100 as 99+.
 */
const MOST = 99

/** One thing that is worth a look, in one row. */
export function IslandPeek(peek: Peek) {
  const {title, meta, strong = false, subtitle, count = 0, onPress, onExpand} = peek
  const {atoms, palette} = useTheme()
  const reading = useReading()
  const press = useIslandPress()
  // The body already pads its end by GUTTER, so only the rest is added: 76 - 18 - 4 = 54. The
  // texts then stop 72 from the row's edge and run 4 under the button, where its fade begins.
  // Without onExpand this is undefined, which a style list ignores.
  const beside = onExpand && reading.paddingEnd(EDGE - GUTTER - 4)
  const spoken = reading.listed([title, meta, subtitle])
  // The end button is a sibling of the body, not its child, so pressing it does not also run
  // onPress. It comes second in order to lie on top of the body, which spans the full width.
  return (
    <View style={styles.line}>
      <Pressable
        testID={peek.testID}
        accessibilityRole="button"
        accessibilityLabel={spoken}
        accessibilityHint={peek.accessibilityHint}
        {...press(onPress)}
        style={({pressed}) => [styles.body, reading.row, pressed && {opacity: 0.6}]}
      >
        <View>
          <Face face={peek.face} />
          {count > 0 && <Badge count={count} />}
        </View>
        <View style={[a.flex_1, a.gap_2xs, beside]}>
          <View style={[reading.row, a.align_baseline, {gap: 8}]}>
            <Text emoji numberOfLines={1} style={styles.title}>
              {title}
            </Text>
            {!!meta && (
              <Text
                numberOfLines={1}
                style={[
                  styles.meta,
                  a.tabular,
                  reading.marginStart('auto'),
                  strong
                    ? {color: palette.primary_600, fontWeight: '600'}
                    : atoms.text_contrast_medium,
                ]}
              >
                {meta}
              </Text>
            )}
          </View>
          <Text emoji numberOfLines={1} style={[styles.subtitle, atoms.text_contrast_medium]}>
            {subtitle}
          </Text>
        </View>
      </Pressable>
      {onExpand && <PeekExpand label={peek.expandLabel ?? title} onPress={onExpand} />}
    </View>
  )
}

function Face({face}: {face: PeekFace}) {
  const theme = useTheme()
  if ('avatar' in face) return <UserAvatar size={CIRCLE} avatar={face.avatar} name={face.name} />
  if ('icon' in face) {
    const Icon = face.icon
    return (
      <View style={[styles.circle, {backgroundColor: circleTint(theme)}]}>
        <Icon size="lg" style={theme.atoms.text} />
      </View>
    )
  }
  // Cover and own share a rounded square that clips its content. The square has a fixed size, so a
  // face that is still empty, such as StoryFace before its address is known, does not shift the
  // texts.
  return (
    <View style={styles.cover}>
      {'cover' in face ? (
        <Image
          accessibilityIgnoresInvertColors
          source={face.cover}
          style={[a.absolute, a.inset_0, theme.atoms.bg_contrast_100]}
        />
      ) : (
        face.own
      )}
    </View>
  )
}

function Badge({count}: {count: number}) {
  const {i18n} = useLingui()
  // The border takes the sheet's own ground colour, which makes the badge look cut out of the face
  // beneath it.
  const {ground} = SHEET_INKS[useTheme().name].plain
  const reading = useReading()
  return (
    <View style={[styles.badge, reading.atEnd(-4), {borderColor: ground}]}>
      <Text style={[styles.count, a.tabular]}>
        {count > MOST ? `${i18n.number(MOST)}+` : i18n.number(count)}
      </Text>
    </View>
  )
}

/** Opens the thing in full. The words fade out under it. */
function PeekExpand({label, onPress}: {label: string; onPress: () => void}) {
  const theme = useTheme()
  const {ground} = SHEET_INKS[theme.name].plain
  const reading = useReading()
  const press = useIslandPress()
  // The clear end is the ground colour at zero opacity rather than plain transparent, which is a
  // clear black and can grey the middle of a fade. The gradient covers 30 percent of the width,
  // 22.8 of 76, and stays solid beyond it, behind the circle.
  const fade = reading.leftFirst(transparentifyColor(ground, 0), ground)
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      {...press(onPress)}
      style={[styles.edge, reading.atEnd(0), reading.paddingStart(22)]}
    >
      {({pressed}) => (
        <>
          <LinearGradient
            colors={fade}
            start={{x: reading.either(0, 0.7), y: 0}}
            end={{x: reading.either(0.3, 1), y: 0}}
            style={[a.absolute, a.inset_0, a.pointer_events_none]}
          />
          <View
            style={[
              styles.expand,
              {backgroundColor: circleTint(theme), opacity: pressed ? 0.6 : 1},
            ]}
          >
            <Chevron size="xs" style={[theme.atoms.text_contrast_high, reading.mirror]} />
          </View>
        </>
      )}
    </Pressable>
  )
}

/**
 * In the title's line only the title may shrink, so a long one is cut while meta stays whole. In
 * the end button, 22 of padding leaves 54 for a circle of 30, which puts it 12 from the row's
 * edge.
 */
const styles = StyleSheet.create({
  line: {height: LINE, justifyContent: 'center'},
  body: {height: LINE, alignItems: 'center', gap: 12, paddingHorizontal: GUTTER},
  circle: {
    width: CIRCLE,
    height: CIRCLE,
    borderRadius: CIRCLE / 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
  cover: {width: CIRCLE, height: CIRCLE, borderRadius: 12, overflow: 'hidden'},
  badge: {
    position: 'absolute',
    top: -3,
    minWidth: 18,
    height: 18,
    borderRadius: 9,
    borderWidth: 1.5,
    paddingHorizontal: 4,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: STATUS_FILL.danger,
  },
  count: {fontSize: 11, lineHeight: 14, fontWeight: '800', color: '#FFFFFF'},
  title: {flexShrink: 1, fontSize: 15, lineHeight: 19, fontWeight: '600', letterSpacing: -0.2},
  meta: {flexShrink: 0, fontSize: 12.5, lineHeight: 17},
  subtitle: {fontSize: 14, lineHeight: 18.5},
  edge: {
    position: 'absolute',
    top: 0,
    width: EDGE,
    height: LINE,
    alignItems: 'center',
    justifyContent: 'center',
  },
  expand: {width: 30, height: 30, borderRadius: 15, alignItems: 'center', justifyContent: 'center'},
})
