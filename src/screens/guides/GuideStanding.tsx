import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useOnce} from '@/base/useOnce'
import {Alert} from '@/components/Alert/Alert'
import {SheetButton, SheetGroup, SheetHead, SheetRow, SheetScroll} from '@/components/MirvakSheet'
import * as Toast from '@/components/Toast'
import type {GuideApplication, RoleStatus} from '@/lib/guides/api/applications'
import {codeOfLanguage} from '@/lib/guides/guide-languages'
import {useServicesSummaryQuery} from '@/state/bookings/queries/services/services'
import {startBusiness} from '@/state/business/pill/start'
import {useWithdrawGuide} from '@/state/guides/queries/applications'
import {openInFront} from '@/state/shell/islands/open-from-island'
import {closePlusSheet} from '@/state/shell/plus-sheet/plus-store'
import {setOwnStore} from '@/state/studio/rooms/stores'
import {NoteText, Opening, SectionHead} from './texts'
import {useLanguageWords, useMissingWords, useStandingWords} from './words'

interface Props {
  application: GuideApplication
  status: RoleStatus
  missing: string[]
  onEdit: () => void
}

function openServices() {
  closePlusSheet()
  setOwnStore()
  openInFront('ProductsHub', {tab: 'services'})
}

/** What somebody applied with, and how that stands. */
export function GuideStanding({application, status, missing, onEdit}: Props) {
  const {t, i18n} = useLingui()
  const standing = useStandingWords()
  const languageOf = useLanguageWords()
  const lacks = useMissingWords()(missing)
  const {isBusy, once} = useOnce()
  const {mutateAsync} = useWithdrawGuide()
  const {name, phone, city, languages, offer, createdAt} = application
  const isGuide = status === 'approved'
  const {data: services} = useServicesSummaryQuery(isGuide)
  const isNew = services?.total === 0
  const day = createdAt && i18n.date(createdAt, {day: 'numeric', month: 'long'})

  const withdraw = async () => {
    try {
      await mutateAsync()
      const words = isGuide ? t`You are no longer a guide here` : t`Your application is withdrawn`
      Toast.show(words, {type: 'success'})
    } catch (error) {
      Toast.showError(error)
    }
  }
  const ask = () =>
    Alert.alert(
      t`Withdraw your application?`,
      isGuide
        ? t`You are no longer a guide here. You can apply again.`
        : t`Nobody will look at your application any more. You can apply again.`,
      [
        {text: t`Keep it`, style: 'cancel'},
        {text: t`Withdraw`, style: 'destructive', onPress: () => once(withdraw)},
      ],
    )
  return (
    <SheetScroll>
      <SheetHead title={t`Show people around`} />
      <View testID="guideStanding" style={{paddingTop: 4, gap: 16}}>
        <Opening
          title={standing(status) ?? t`Show people around`}
          lead={
            isGuide
              ? isNew
                ? t`Now offer your first walk, so that visitors can book it.`
                : t`Visitors can book what you offer.`
              : t`That takes a day or two. You will hear from us here.`
          }
        />
        {isGuide && (
          <SheetButton
            tone="strong"
            label={isNew ? t`Offer a walk` : t`Your services`}
            disabled={isBusy}
            onPress={() => (isNew ? startBusiness('earn', 'services') : openServices())}
          />
        )}
        {missing.length > 0 && <NoteText isStrong>{t`Still missing: ${lacks}`}</NoteText>}
        <SectionHead>{t`What you told us`}</SectionHead>
        <SheetGroup>
          <SheetRow label={t`Name`} value={name} />
          <SheetRow label={t`Phone number`} value={phone} />
          <SheetRow label={t`Town`} value={city} />
          <SheetRow
            label={t`Languages`}
            note={languages.map(language => languageOf(codeOfLanguage(language))).join(' · ')}
          />
          <SheetRow label={t`What you show`} note={offer} />
        </SheetGroup>
        {!!day && <NoteText>{t`Sent on ${day}`}</NoteText>}
        <View style={{gap: 10, paddingTop: 8}}>
          <SheetButton
            tone={isGuide ? undefined : 'strong'}
            label={t`Change`}
            disabled={isBusy}
            onPress={onEdit}
          />
          <SheetButton label={t`Withdraw`} disabled={isBusy} onPress={ask} />
        </View>
      </View>
    </SheetScroll>
  )
}
