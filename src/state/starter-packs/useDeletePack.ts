import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {useGoBack} from '@/state/shell/navigation/go-back'
import * as Toast from '@/state/shell/toasts'
import {useDeleteStarterPackMutation} from '@/state/starter-packs/queries/mutations'

/** Deletes an own pack and leaves its screen. */
export function useDeletePack(pack: {rkey: string; listUri?: string}) {
  const {t} = useLingui()
  const navigation = useNavigation()
  const goBack = useGoBack()
  const {mutate, isPending} = useDeleteStarterPackMutation({
    onSuccess() {
      Toast.show(t`The starter pack was deleted`)
      if (navigation.isFocused()) goBack()
    },
    onError: error => Toast.showError(error),
  })
  return {
    isDeleting: isPending,
    deletePack() {
      if (!isPending) mutate(pack)
    },
  }
}
