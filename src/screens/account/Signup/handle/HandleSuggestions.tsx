/*
 * Offers free usernames as buttons and reports the one that was pressed.
 */
import {Trans, useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {displayHandle} from '@/lib/strings/handles'

interface Props {
  /** Names without their domain. */
  names: string[]
  /**
   * Gets the name just as it stands in the list; displayHandle changes only what the button shows.
   */
  onSelect: (name: string) => void
}

/**
 * The names serve as keys too, so they must differ from each other.
 */
export function HandleSuggestions({names, onSelect}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const reading = useReading()
  // Without names the heading would stand alone and promise something that is not there.
  if (!names.length) return null
  return (
    <View style={[a.gap_sm, reading.alignStart]}>
      <Text style={[a.text_sm, atoms.text_contrast_medium]}>
        <Trans>These are free:</Trans>
      </Text>
      <View style={[reading.row, a.flex_wrap, a.gap_sm]}>
        {names.map(name => (
          <Button
            key={name}
            label={t`Take the username ${name}`}
            size="small"
            color="secondary"
            onPress={() => onSelect(name)}
          >
            <ButtonText>{displayHandle(name)}</ButtonText>
          </Button>
        ))}
      </View>
    </View>
  )
}
