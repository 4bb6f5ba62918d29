/*
 * Lays out four doors of equal width, each an icon over a label. Friends has a handler of its own,
 * while the other three share one and tell it which page to open. Which sheet comes of it is up to
 * the caller.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Press} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import type {WorldPage} from '@/components/voz/sheets/world/WorldSheet'
import {S, SFONT, SRADIUS} from '@/lib/voz/look/look'
import {DoorIcon} from './DoorIcon'
import {FriendsGlyph} from './FriendsGlyph'
import type {LobbyInk} from './ink'

interface Props {
  ink: LobbyInk
  compact: boolean
  onDoor: (door: WorldPage) => void
  onFriends: () => void
}

/** The small doors under the ways to play. */
export function Doors({ink, compact, onDoor, onFriends}: Props) {
  const {t} = useLingui()
  const {row} = useReading()
  // Friends stands apart because it is no WorldPage. For the others `as const` keeps each key a
  // literal, so that the same word fits as the page to open, as the kind of DoorIcon and as the
  // end of the testID; a new door needs its drawing there too.
  const doors = [
    {
      key: 'friends',
      label: t`Friends`,
      hint: t`Whom you can play with`,
      icon: <FriendsGlyph color={ink.accentBright} />,
      onPress: onFriends,
    },
    ...(
      [
        ['world', t`Worlds`, t`Chooses where the board is`],
        ['room', t`Decor`, t`Chooses what is around the board`],
        ['rules', t`Rules`, t`How the game is played`],
      ] as const
    ).map(([key, label, hint]) => ({
      key,
      label,
      hint,
      // The key is bound here, so that all doors can be drawn below with a plain onPress.
      onPress: () => onDoor(key),
      icon: <DoorIcon kind={key} color={ink.accentBright} />,
    })),
  ]
  return (
    <View style={[styles.doors, row]}>
      {doors.map(({key, label, hint, icon, onPress}) => (
        <Press
          key={key}
          testID={`sigLobbyDoor-${key}`}
          role="button"
          accessibilityLabel={label}
          accessibilityHint={hint}
          onPress={onPress}
          style={[styles.door, compact && styles.compact]}
        >
          {icon}
          <Text numberOfLines={1} maxFontSizeMultiplier={1.2} style={styles.label}>
            {label}
          </Text>
        </Press>
      ))}
    </View>
  )
}

/**
 * compact comes after door in the style list and so wins: the least height goes from 48 to 44 and
 * the gap from 4 to 2.
 */
const styles = StyleSheet.create({
  doors: {gap: 6},
  door: {
    flex: 1,
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    borderRadius: SRADIUS.tile,
    borderCurve: 'continuous',
    paddingHorizontal: 2,
  },
  compact: {minHeight: 44, gap: 2},
  label: {color: S.textSoft, fontSize: SFONT.small, lineHeight: 15, fontWeight: '600'},
})
