import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {useIsHere} from '@/base/useIsHere'
import {PLACED, useOnce} from '@/base/useOnce'
import * as Dialog from '@/components/Dialog'
import {EditSheet, useEditUnsaved} from '@/components/edit-sheet/EditSheet'
import {SendButton} from '@/components/forms/buttons'
import {Still} from '@/components/forms/Still'
import {Field} from '@/components/studio-kit/Field'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {MAX_TITLE} from '@/lib/shop/limits'
import {sellerCurrency} from '@/lib/shop/listings/seller-currency'
import {useCreateServiceMutation} from '@/state/bookings/queries/services/services'
import {useOpenState} from '@/state/kept-forms'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useHomeCountry} from '@/state/shop/seller/home-country'
import {useStoreOf} from '@/state/shop/seller/store-of'
import {useDraftStoreKey, useScopedProjectId} from '@/state/studio/rooms/scope'

/** Asks for no more than a title. All else is written in the editor, which opens with the draft. */
export function NewServiceDialog({control}: {control: Dialog.DialogControl}) {
  // Known here alone: a dialog stands outside of the screen that opens it.
  const projectId = useScopedProjectId()
  const storeKey = useDraftStoreKey(projectId)
  return (
    <EditSheet fits control={control}>
      <NewService control={control} projectId={projectId} storeKey={storeKey} />
    </EditSheet>
  )
}

interface Props {
  control: Dialog.DialogControl
  /** The business whose list it is added in. */
  projectId?: string
  /** Whose store it goes to, when that is not the account's first one. */
  storeKey: string | null
}

function NewService({control, projectId, storeKey}: Props) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const store = useStoreOf(storeKey ?? undefined)
  const home = useHomeCountry(store.data)
  const create = useCreateServiceMutation()
  const {isBusy, once} = useOnce()
  const isHere = useIsHere()
  const [title, setTitle] = useOpenState('new service', '')
  const [isMissing, setMissing] = useState(false)
  useEditUnsaved(!!title.trim(), true, isBusy)

  const add = () =>
    once(async () => {
      const named = title.trim()
      setMissing(!named)
      if (!named) return
      try {
        const {id} = await create.mutateAsync({
          title: named,
          status: 'draft',
          currency: sellerCurrency(await store.read(), home),
          ...(projectId && {projectId}),
          durationMinutes: 60,
          capacity: 1,
          cancellationWindowHours: 24,
        })
        // Whoever closed it meanwhile finds the draft in the list.
        if (isHere()) control.close(() => navigation.navigate('EditService', {serviceId: id}))
        return PLACED
      } catch (error) {
        Toast.showError(error)
      }
    })

  const label = t`Add a service`
  return (
    <Dialog.ScrollableInner label={label}>
      <View style={a.gap_xl}>
        <Text accessibilityRole="header" style={[a.text_xl, a.font_bold]}>
          {label}
        </Text>
        <Still isOn={isBusy}>
          <Field
            testID="newServiceTitle"
            autoFocus
            label={t`Title`}
            placeholder={t`What do you do for people?`}
            value={title}
            maxLength={MAX_TITLE}
            error={isMissing ? t`Give it a title.` : undefined}
            returnKeyType="done"
            onSubmitEditing={add}
            onChangeText={text => {
              setTitle(text)
              setMissing(false)
            }}
          />
        </Still>
        <SendButton testID="newServiceAdd" label={t`Continue`} isBusy={isBusy} onPress={add} />
      </View>
    </Dialog.ScrollableInner>
  )
}
