import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useRef, useState} from 'react'
import {type ScrollViewInstance, View} from 'react-native'
import {useStore} from '@/base/store'
import {Still} from '@/components/forms/Still'
import {useLeave} from '@/components/forms/useLeave'
import {useWhileSaving} from '@/components/forms/useWhileSaving'
import {useRow} from '@/components/kit/row'
import * as Layout from '@/components/Layout'
import {AskMirvakMark} from '@/components/star/AskMirvakMark'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {isDigital} from '@/lib/orders/goods'
import type {CommerceProduct} from '@/lib/trade/api/types'
import {announce} from '@/platform/accessibility'
import {useChanges} from '@/state/shell/noticed'
import {useVariants, type Variants} from '@/state/shop/seller/useVariants'
import {
  followListing,
  forgetListing,
  getWrittenListing,
  listingKey,
} from '@/state/shop/seller/written-listings'
import {createListingEditor, type ListingEditor, type Tools} from './editor-state'
import {Fields, Problem} from './Fields'
import {DigitalFilesCard} from './files/DigitalFilesCard'
import {Photos} from './photos/Photos'
import {SaveBar} from './SaveBar'
import {useSave} from './useSave'
import {useTools} from './useTools'
import {VariantList} from './variants/VariantList'

interface Props {
  product?: CommerceProduct
  /** Whose store a new one goes to; the account's first one without it. */
  projectId?: string
}

/** The form of a listing, with all that is done in it. */
export function Editor({product, projectId}: Props) {
  const key = listingKey(product?.id, projectId)
  const [editor] = useState(() => createListingEditor(product, getWrittenListing(key)))
  const tools = useTools()
  const open = useEffectEvent(() => editor.open(tools))
  useEffect(() => followListing(key, editor.now, editor.written), [key, editor])
  useEffect(() => open(), [editor])
  const isWritten = useStore(editor.now, editor.isDirty)
  const page = useRef<ScrollViewInstance>(null)
  const variants = useVariants(product?.id ?? '', product?.currency)
  const discard = () => {
    forgetListing(key)
    variants.discard()
  }
  const save = useSave({
    editor,
    product,
    projectId,
    variants,
    scrollToTop: () => page.current?.scrollTo({y: 0, animated: true}),
  })
  const whileSaving = useWhileSaving()
  const isDirty = isWritten || variants.isDirty
  const leave = useLeave(isDirty, discard, save.busy ? whileSaving : undefined)
  const onSaved = () => {
    discard()
    leave()
  }
  return (
    <>
      <Layout.KeyboardAwareContent
        ref={page as never}
        style={a.flex_1}
        contentContainerStyle={{paddingBottom: 32}}
      >
        <Still isOn={save.busy !== undefined} style={[a.gap_xl, a.pt_sm]}>
          <PhotoPart editor={editor} tools={tools} />
          <View style={[a.px_lg, a.gap_2xl]}>
            <Fields
              editor={editor}
              product={product}
              currency={save.currency}
              hasStock={variants.rows ? variants.stock === undefined : !product?.variantCount}
            />
            {product && (
              <VariantPart editor={editor} variants={variants} currency={save.currency} />
            )}
            {product && isDigital(product) && <DigitalFilesCard productId={product.id} />}
          </View>
        </Still>
      </Layout.KeyboardAwareContent>
      <SaveBar product={product} save={save} onSaved={onSaved} />
    </>
  )
}

interface VariantProps {
  editor: ListingEditor
  variants: Variants
  currency: string
}

/** A variant without a price of its own has that of the listing. */
const VariantPart = ({editor, ...rest}: VariantProps) => (
  <VariantList {...rest} basePrice={useStore(editor.now, ({form}) => form.price)} />
)

function PhotoPart({editor, tools}: {editor: ListingEditor; tools: Tools}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const row = useRow()
  const images = useStore(editor.now, ({form}) => form.images)
  const uploading = useStore(editor.now, now => now.uploading)
  const isMissing = useStore(editor.now, ({problems}) => problems.includes('photo'))
  const isWriting = useStore(editor.now, now => now.isWriting)
  const notice = useStore(editor.now, now => now.notice)
  const note = isWriting ? t`The assistant is writing from your photos.` : notice
  useChanges(
    images.length,
    count => announce(t`${plural(count, {one: '# photo', other: '# photos'})}`),
    !uploading.length,
  )
  return (
    <View style={a.gap_md}>
      <Photos
        images={images}
        uploading={uploading}
        onAdd={source => void editor.addPhotos(source, tools)}
        onMakeCover={editor.makeCover}
        onRemove={editor.removePhoto}
      />
      {isMissing && <Problem problem="photo" style={a.px_lg} />}
      {!!note && (
        <View accessibilityLiveRegion="polite" style={[row, a.align_center, a.gap_sm, a.px_lg]}>
          {isWriting && <AskMirvakMark size={18} thinking />}
          <Text style={[a.flex_1, a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
            {note}
          </Text>
        </View>
      )}
    </View>
  )
}
