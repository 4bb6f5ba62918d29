/*
 * Offers the things in THROWS as a grid of tiles, to be thrown at one person, with a further row
 * for muting, reporting or blocking if the caller handles that. The name does double duty: it
 * opens the sheet and makes its title. A pick is only handed to the caller, and the throw itself
 * happens elsewhere. The pictures come from markOf, so a tile and the thing in flight look the
 * same.
 */
import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {Shield_Stroke2_Corner0_Rounded as Shield} from '@/components/icons/Shield'
import {Press} from '@/components/Link/Press'
import {
  MirvakSheet,
  SHEET,
  SheetGroup,
  SheetHead,
  SheetRow,
  SheetScroll,
} from '@/components/MirvakSheet'
import {Text} from '@/components/Text/Text'
import {T} from '@/lib/games/look/table'
import {THROWS} from '@/lib/mariass/table'
import {markOf, type ThrowName} from './ThrownThing'

/**
 * msg only marks these texts for translation. They become words at render through i18n._, so they
 * follow the current language. The Record type asks for an entry for each name in THROWS.
 */
const WORDS: Record<ThrowName, MessageDescriptor> = {
  rose: msg`A rose`,
  tea: msg`A glass of tea`,
  fire: msg`Fire`,
  donkey: msg`A donkey`,
  crown: msg`A crown`,
  heart: msg`A heart`,
}

interface Props {
  /** At whom; nobody: it is closed. */
  name: string | undefined
  onThrow: (thing: ThrowName) => void
  /** What else can be done about a person. */
  onPerson?: () => void
  onClose: () => void
}

/** The things that can be thrown at somebody. */
export function ThrowSheet({name, onThrow, onPerson, onClose}: Props) {
  const {t, i18n} = useLingui()
  // Serves as the sheet's label and as the title when name is an empty string. Only undefined
  // closes the sheet, so an empty name still opens it.
  const title = t`Throw something`
  return (
    <MirvakSheet
      open={name !== undefined}
      tone="dusk"
      testID="mariassThrows"
      label={title}
      onClose={onClose}
    >
      <SheetScroll fit head={<SheetHead title={name ? t`For ${name}` : title} />}>
        <View style={styles.grid}>
          {THROWS.map(thing => (
            <Press
              key={thing}
              testID={`mariassThrow-${thing}`}
              role="button"
              accessibilityLabel={i18n._(WORDS[thing])}
              onPress={() => {
                // The caller is asked to close before it hears of the throw. onThrow gets just the
                // thing, so the caller must itself still know at whom it goes.
                onClose()
                onThrow(thing)
              }}
              style={styles.thing}
            >
              <Text emoji allowFontScaling={false} style={styles.mark}>
                {markOf(thing)}
              </Text>
            </Press>
          ))}
        </View>
        {onPerson && (
          <SheetGroup>
            <SheetRow
              testID="mariassPerson"
              icon={Shield}
              label={t`Mute, report or block`}
              onPress={() => {
                // Closing comes first here too. Should both handlers steer the same state, the
                // later call has the last word, and what onPerson opens stays open.
                onClose()
                onPerson()
              }}
            />
          </SheetGroup>
        )}
      </SheetScroll>
    </MirvakSheet>
  )
}

const styles = StyleSheet.create({
  grid: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    gap: 12,
    paddingHorizontal: SHEET.SIDE,
    paddingVertical: 12,
  },
  thing: {
    width: 88,
    height: 72,
    borderRadius: 20,
    backgroundColor: T.chip,
    alignItems: 'center',
    justifyContent: 'center',
  },
  mark: {fontSize: 34, lineHeight: 44},
})
