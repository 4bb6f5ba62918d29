/*
 * Offers one product for recommendation, with its price and the commission, and holds the whole
 * way of applying for it. The right side of the row shows the status of an existing application,
 * or else a button that opens the form beneath. The form sends the note through a guarded mutation
 * and closes through the callback it was given. Once the product arrives with an application, the
 * status takes the place of both button and form.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {PLACED, useOnce} from '@/base/useOnce'
import {Alert} from '@/components/Alert/Alert'
import {Button, ButtonText} from '@/components/Button/Button'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {useReading} from '@/components/kit/reading'
import {ProductThumb} from '@/components/shop/seller-list/ProductThumb'
import {Field} from '@/components/studio-kit/Field'
import {Row} from '@/components/studio-kit/Row'
import {Status} from '@/components/studio-kit/Status'
import {Text} from '@/components/Text/Text'
import {atoms as a, useStatusColors, useTheme} from '@/components/theme'
import {money} from '@/components/trade/money'
import {cleanError} from '@/lib/errors/texts'
import type {PromotedProduct} from '@/lib/shop/api/affiliates'
import {LONGEST_APPLICATION} from '@/lib/shop/limits'
import {coverOf} from '@/lib/shop/listings/cover'
import {useOpenState} from '@/state/kept-forms'
import {useTellDone} from '@/state/shell/tell-done'
import {useTellFailure} from '@/state/shell/tell-failure'
import {useSureApplyForAffiliateMutation} from '@/state/shop/queries/affiliates'

/** Something that may be recommended, for how much, and the way to ask for it. */
export function MarketplaceProductCard({product}: {product: PromotedProduct}) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const {success} = useStatusColors()
  // Only says whether the form was opened. An application on the product overrules it, so the form
  // disappears then even if this is still true.
  const [isOpen, setOpen] = useState(false)
  const {id, title, price, currency, commissionPercent = 0, application} = product
  // The percent style multiplies by 100, so the value is divided first: 12.5 becomes 0.125 and
  // reads "12.5%" in English. At most one decimal is kept, so 12.34 reads "12.3%", and a missing
  // commission reads "0%".
  const share = i18n.number(commissionPercent / 100, {style: 'percent', maximumFractionDigits: 1})
  // Three outcomes: an application gives its status, a closed form gives the button, and an open
  // form gives false, which draws nothing, so the button does not stand beside the form.
  const way = application ? (
    <Asked status={application} />
  ) : (
    !isOpen && (
      <Button
        label={t`Apply to recommend ${title}`}
        size="small"
        color="primary"
        onPress={() => setOpen(true)}
      >
        <ButtonText>{t({message: 'Apply', context: 'To recommend a product'})}</ButtonText>
      </Button>
    )
  )
  return (
    <View testID={`promoted-${id}`}>
      <Row leading={<ProductThumb uri={coverOf(product)} size={56} icon={Bag} />} trailing={way}>
        <Text emoji numberOfLines={2} style={[a.text_md, a.font_medium, a.leading_snug]}>
          {title}
        </Text>
        <Text style={[a.text_sm, a.tabular, atoms.text_contrast_medium]}>
          {money(price, currency)}
        </Text>
        <Text style={[a.text_sm, a.font_semi_bold, {color: success}]}>{t`${share} for you`}</Text>
      </Row>
      {isOpen && !application && <Form productId={id} onClose={() => setOpen(false)} />}
    </View>
  )
}

/**
 * Unlike the label on the seller's card, this one has words for "pending", as the applicant has to
 * see that they already asked. A status without a case is shown as it came.
 */
function Asked({status}: {status: string}) {
  const {t} = useLingui()
  switch (status) {
    case 'pending':
      return <Status label={t`Asked`} tone="warning" />
    case 'approved':
      return <Status label={t({message: 'Approved', context: 'An application'})} tone="positive" />
    case 'rejected':
      return <Status label={t({message: 'Declined', context: 'An application'})} tone="muted" />
    default:
      return <Status label={status} tone="muted" />
  }
}

/**
 * Collects an optional note and sends the application. While it is being sent the field is locked
 * and the send button disabled, but Cancel stays usable; it closes the form without calling off
 * the request.
 */
function Form({productId, onClose}: {productId: string; onClose: () => void}) {
  const {t} = useLingui()
  const {row} = useReading()
  const {isBusy, once} = useOnce()
  const {mutateAsync} = useSureApplyForAffiliateMutation()
  const tellDone = useTellDone()
  const {fail} = useTellFailure(words => Alert.alert(t`That did not work`, words))
  // The product id is part of the key, so notes for different products are not kept under the same
  // name.
  const [message, setMessage] = useOpenState(`to recommend ${productId}`, '')
  const send = async () => {
    // A note of nothing but spaces becomes empty here. Spreading an empty string adds no
    // properties, so the request then carries no message at all, whereas " Hi " is sent as "Hi".
    const text = message.trim()
    try {
      await mutateAsync({productId, ...(text && {message: text})})
      // Cleared only after the application has gone through. When sending fails this is skipped,
      // and the note is still in the field for another try.
      setMessage('')
      const applied = t`You have applied`
      tellDone(
        applied,
        t`The seller decides. Your link will then appear under “Your commissions”.`,
        applied,
      )
      // Hands the success mark to once, which was also given onClose. The catch below returns
      // undefined instead, so the two endings can be told apart.
      return PLACED
    } catch (error) {
      // Nothing is thrown onward, so a failure ends in the alert and the form keeps its text.
      fail(error, cleanError(error) || t`The application could not be sent.`)
    }
  }
  return (
    <View style={[a.gap_md, a.pb_lg]}>
      <Field
        testID="applicationMessage"
        autoFocus
        label={t`A note to the seller`}
        optional
        placeholder={t`Who follows you, and why they would like it`}
        value={message}
        maxLength={LONGEST_APPLICATION}
        multiline
        editable={!isBusy}
        onChangeText={setMessage}
      />
      <View style={[row, a.gap_sm, a.justify_end]}>
        <Button label={t`Cancel`} size="small" color="secondary" onPress={onClose}>
          <ButtonText>{t`Cancel`}</ButtonText>
        </Button>
        <Button
          testID="sendApplication"
          label={t`Send the application`}
          size="small"
          color="primary"
          disabled={isBusy}
          onPress={() => once(send, onClose)}
        >
          <ButtonText>{isBusy ? t`Sending…` : t`Send`}</ButtonText>
        </Button>
      </View>
    </View>
  )
}
