/*
 * Shows a small line of text in developer mode and copies it on a press; otherwise it renders
 * nothing.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable} from 'react-native'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {copyText} from '@/platform/clipboard'
import {useDevMode} from '@/storage/dev-mode'

/** For whoever works on the app: an id, which a press copies. */
export function DebugFieldDisplay({text}: {text: string}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const [isOn] = useDevMode()
  // Stands after the hooks, so that their order stays the same when the mode is switched.
  if (!isOn) return null
  const copy = async () => {
    // Awaited, so that the toast speaks of a copy already made.
    await copyText(text)
    Toast.show(t`Copied`)
  }
  return (
    <Pressable role="button" onPress={() => void copy()} hitSlop={8}>
      <Text style={[a.text_xs, a.leading_snug, atoms.text_contrast_medium]}>{text}</Text>
    </Pressable>
  )
}
