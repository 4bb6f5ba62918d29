import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {FormError} from '@/components/forms/FormError'
import {useReading} from '@/components/kit/reading'
import {Foot} from '@/components/orders/checkout/Foot'
import {SwitchRow} from '@/components/studio-kit/SwitchRow'
import {atoms as a} from '@/components/theme'
import {isPublicStatus, type SaveMode} from '@/lib/shop/listings/form'
import type {CommerceProduct} from '@/lib/trade/api/types'
import {SaveButton} from './pieces'
import type {useSave} from './useSave'

interface Props {
  product?: CommerceProduct
  save: ReturnType<typeof useSave>
  onSaved: () => void
}

/** Stays in sight below the form: what becomes of the listing now. */
export function SaveBar({product, save, onSaved}: Props) {
  const {t} = useLingui()
  const reading = useReading()
  const isPublic = product !== undefined && isPublicStatus(product.status)
  const isKept = product?.status === 'archived'
  const saving = {...save, onSaved}
  return (
    <Foot>
      <FormError error={save.failure} />
      {!isPublic && !product?.postUri && <AutoPost {...save.posts} />}
      <View style={[reading.row, a.gap_md]}>
        {isPublic ? (
          <Save {...saving} mode="save" label={t`Save`} isMain />
        ) : (
          <>
            <Save
              {...saving}
              mode={isKept ? 'save' : 'draft'}
              label={isKept ? t`Save` : t`Save draft`}
            />
            <Save {...saving} mode="publish" label={t`Publish`} isMain />
          </>
        )}
      </View>
    </Foot>
  )
}

const AutoPost = ({autoPost, setAutoPost, toggleLabel}: Props['save']['posts']) => (
  <SwitchRow name="autoPost" label={toggleLabel} value={autoPost} onChange={setAutoPost} />
)

interface SaveProps extends Pick<ReturnType<typeof useSave>, 'busy' | 'submit'> {
  onSaved: () => void
  mode: SaveMode
  label: string
  isMain?: boolean
}

const Save = ({busy, submit, onSaved, mode, label, isMain = false}: SaveProps) => (
  <SaveButton
    testID={`listing-${mode}`}
    label={label}
    isMain={isMain}
    isBusy={busy !== undefined}
    isThisOne={busy === mode}
    onPress={() => submit(mode, onSaved)}
  />
)
