import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useOnce} from '@/base/useOnce'
import {useWhyNot} from '@/components/business/why-not'
import {Trash_Stroke2_Corner0_Rounded as Trash} from '@/components/icons/Trash'
import {SheetGroup, SheetNoteText, SheetRow} from '@/components/MirvakSheet'
import {showNotice} from '@/components/NoticeSheet'
import * as Toast from '@/components/Toast'
import {isolated} from '@/lib/strings/text'
import {useDeleteProjectMutation} from '@/state/business/queries/projects'
import {useHaptics} from '@/state/preferences/useHaptics'

export const DANGER_TINT = '#DC2626'

/** Asks whether a project is to go for good, and deletes it. */
export function useAskDeleteProject(projectId: string, title: string) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const whyNot = useWhyNot()
  const {once} = useOnce()
  const {mutateAsync: remove, isPending: pending} = useDeleteProjectMutation()
  const ask = (onSuccess: () => void) => {
    haptic('Light')
    once(async () => {
      const name = isolated(title)
      const answer = await showNotice({
        title: t`Delete ${name}?`,
        body: t`Its pages on the web, its shop and its settings will be gone, too. This can’t be undone.`,
        actions: [
          {key: 'delete', label: t`Delete`, tone: 'strong', hint: t`Deletes it for good`},
          {key: 'keep', label: t`Keep it`},
        ],
      })
      if (answer !== 'delete') return
      try {
        await remove(projectId)
        onSuccess()
      } catch (error) {
        Toast.showError(error, whyNot(error, t`The project was not deleted. Please try again.`))
      }
    })
  }
  return {ask, pending}
}

export function DeleteRow({id, title, back}: {id: string; title: string; back: () => void}) {
  const {t} = useLingui()
  const {ask, pending} = useAskDeleteProject(id, title)
  return (
    <View style={{marginTop: 20}}>
      <SheetGroup>
        <SheetRow
          testID="projectDelete"
          icon={Trash}
          tint={DANGER_TINT}
          label={t`Delete this project`}
          hint={t`Asks you once more before it goes`}
          chevron={false}
          disabled={pending}
          onPress={() => ask(back)}
        />
      </SheetGroup>
      <SheetNoteText>{t`What people have booked or bought stays in your orders.`}</SheetNoteText>
    </View>
  )
}
