/*
 * Shows a project that is still kept only on the phone, explains that it will go online by itself,
 * and lets the user delete it. The one state that matters is whether the project is on its way to
 * the backend: meanwhile the button is disabled and its label says so.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {SHEET, SheetButton, SheetScroll, useSheetInk} from '@/components/MirvakSheet'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {isolated} from '@/lib/strings/text'
import {forgetLocalProject} from '@/state/business/local/local'
import {useProjectMove} from '@/state/business/local/push'
import {useHaptics} from '@/state/preferences/useHaptics'
import {PlusHead} from '../bottom-bar/plus/kit'

/** A project that only this phone knows. */
export function LocalProject({id, title, back}: {id: string; title: string; back: () => void}) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const {quiet} = useSheetInk()
  // Forgotten on its way, it would come back from the backend.
  const isMoving = useProjectMove(id) !== undefined
  // The isolated name is for the sentence below, where a title in another script could disturb the
  // order of the words. The head gets the plain title.
  const name = isolated(title)
  return (
    <SheetScroll>
      <PlusHead title={title} />
      <View style={[a.gap_xl, {paddingVertical: 24}]}>
        <Text
          style={[
            a.text_md,
            a.leading_snug,
            a.text_center,
            {color: quiet, paddingHorizontal: SHEET.SIDE},
          ]}
        >
          {t`${name} is kept on this phone alone. It goes online by itself the next time you open the app with a network.`}
        </Text>
        <SheetButton
          testID="projectForget"
          label={isMoving ? t`Going online…` : t`Delete this project`}
          hint={t`Removes it from this phone`}
          disabled={isMoving}
          onPress={() => {
            // The project is forgotten before the page goes back, so the page below is shown when
            // it is already gone.
            haptic('Light')
            forgetLocalProject(id)
            back()
          }}
        />
      </View>
    </SheetScroll>
  )
}
