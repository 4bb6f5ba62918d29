import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {PLACED, useOnce} from '@/base/useOnce'
import {Still} from '@/components/forms/Still'
import {useReading} from '@/components/kit/reading'
import {SHEET, SheetButton, SheetField, SheetHead, SheetScroll} from '@/components/MirvakSheet'
import {TownField} from '@/components/places/TownField'
import * as Toast from '@/components/Toast'
import type {GuideApplication} from '@/lib/guides/api/applications'
import {LONGEST_LICENCE_NUMBER, LONGEST_OFFER} from '@/lib/guides/limits'
import {toE164} from '@/lib/strings/phone-number'
import {LONGEST_PERSON_NAME, LONGEST_PHONE} from '@/lib/trade/limits'
import {useIsPicking} from '@/platform/picking'
import {useGeolocation} from '@/state/device/geolocation'
import {
  clearDraft,
  draftOf,
  type GuideDraft,
  guideDraft,
  handIn,
  missingIn,
} from '@/state/guides/draft'
import {useApplyAsGuide} from '@/state/guides/queries/applications'
import {useHaptics} from '@/state/preferences/useHaptics'
import {LanguageChips} from './LanguageChips'
import {PaperDoor} from './PaperDoor'
import {NoteText, Opening, SectionHead} from './texts'
import {useMissingWords} from './words'

interface Props {
  application: GuideApplication | null
  /** Why the last one was not accepted. */
  reviewNote: string | null
  /** The application has arrived. */
  onSent: () => void
  back: () => void
  /** An application stands that this one would change. */
  isChange: boolean
}

/** Who wants to show people around, where, and in which languages. */
export function GuideForm({application, reviewNote, onSent, back, isChange}: Props) {
  const {t} = useLingui()
  const {row} = useReading()
  const playHaptic = useHaptics()
  const {isBusy, once} = useOnce()
  const isPicking = useIsPicking()
  const {mutateAsync} = useApplyAsGuide()
  const wordsOf = useMissingWords()
  const {countryCode} = useGeolocation()
  const draft = guideDraft.useValue() ?? draftOf(application, countryCode)
  const [wasTried, setTried] = useState(false)
  const change = (more: Partial<GuideDraft>) =>
    guideDraft.set(now => ({...(now ?? draftOf(application, countryCode)), ...more}))
  const missing = missingIn(draft)
  const lacks = wordsOf(missing)
  /** Once it was to be sent, a field says what is wrong with it. */
  const noteOf = (part: string, words: string, otherwise?: string) => {
    const isWrong = wasTried && missing.includes(part)
    return {note: isWrong ? words : otherwise, isWrong}
  }

  const apply = async () => {
    const documents = await handIn(draft, change)
    const {name, phone, city, languages, offer, licenceNumber} = draft
    await mutateAsync({
      name: name.trim(),
      phone: toE164(phone) ?? phone,
      city: city.trim(),
      languages,
      offer: offer.trim(),
      licenceNumber: licenceNumber.trim() || null,
      documents,
    })
    clearDraft()
    Toast.show(t`Your application has arrived. You will hear from us here.`, {type: 'success'})
    onSent()
    return PLACED
  }
  const send = async () => {
    setTried(true)
    if (missing.length) return Toast.show(t`Still missing: ${lacks}`, {type: 'warning'})
    playHaptic('Light')
    return apply().catch(Toast.showError)
  }
  const label = isBusy ? t`Sending…` : isChange ? t`Send the changes` : t`Send the application`
  return (
    <SheetScroll
      foot={
        <SheetButton
          tone="strong"
          testID="guideSend"
          label={label}
          disabled={isBusy || isPicking}
          onPress={() => once(send)}
        />
      }
    >
      <SheetHead title={t`Show people around`} />
      <Still isOn={isBusy} style={{paddingTop: 4, gap: 16}}>
        <Opening
          title={t`Be a guide`}
          lead={t`You know your town. Offer visitors an hour, a day, or a walk to the best tea.`}
        />
        {!!reviewNote && (
          <View style={{gap: 4}}>
            <SectionHead>{t`What was missing last time`}</SectionHead>
            <NoteText isStrong>{reviewNote}</NoteText>
          </View>
        )}
        <View>
          <SheetField
            testID="guideName"
            label={t`Name`}
            {...noteOf('name', t`Please fill this in`, t`As it appears on your identity card`)}
            value={draft.name}
            maxLength={LONGEST_PERSON_NAME}
            onChangeText={name => change({name})}
          />
          <SheetField
            testID="guidePhone"
            label={t`Phone number`}
            {...noteOf('phone', t`Please enter the whole number, with the country code: +212 …`)}
            value={draft.phone}
            keyboardType="phone-pad"
            maxLength={LONGEST_PHONE}
            onChangeText={phone => change({phone})}
          />
          <TownField
            {...noteOf('city', t`Please fill this in`)}
            testID="guideTown"
            town={draft.city ? {city: draft.city, sure: true} : undefined}
            onChange={town => change({city: town?.city ?? ''})}
          />
          <LanguageChips chosen={draft.languages} onChange={languages => change({languages})} />
          <SheetField
            multiline
            testID="guideOffer"
            label={t`What do you show people?`}
            {...noteOf('offer', t`Please fill this in`)}
            value={draft.offer}
            maxLength={LONGEST_OFFER}
            onChangeText={offer => change({offer})}
          />
        </View>
        <SectionHead>{t`Your papers`}</SectionHead>
        <View style={[row, {gap: 10, paddingHorizontal: SHEET.SIDE}]}>
          <PaperDoor
            label={t`Identity card`}
            paper={draft.id}
            disabled={isBusy}
            onChange={id => change({id})}
          />
          <PaperDoor
            label={t`Licence, if you have one`}
            paper={draft.licence}
            disabled={isBusy}
            onChange={licence => change({licence})}
          />
        </View>
        <NoteText>{t`Only the people who look at applications see your papers.`}</NoteText>
        <SheetField
          label={t`Number of the licence (optional)`}
          value={draft.licenceNumber}
          maxLength={LONGEST_LICENCE_NUMBER}
          onChangeText={licenceNumber => change({licenceNumber})}
        />
        {isChange && (
          <SheetButton
            label={t`Change nothing`}
            disabled={isBusy}
            onPress={() => {
              clearDraft()
              back()
            }}
          />
        )}
      </Still>
    </SheetScroll>
  )
}
