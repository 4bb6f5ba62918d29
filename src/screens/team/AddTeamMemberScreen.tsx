import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useState} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import * as SegmentedControl from '@/components/forms/SegmentedControl'
import {Still} from '@/components/forms/Still'
import {useLeave} from '@/components/forms/useLeave'
import {useWhileSaving} from '@/components/forms/useWhileSaving'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import {readingOf, useReading} from '@/components/kit/reading'
import {useStudioHomeTheme} from '@/components/kit/tokens'
import * as Layout from '@/components/Layout'
import {LoadError} from '@/components/List/LoadError'
import {Loader} from '@/components/Loader/Loader'
import {Person} from '@/components/people/Person'
import {SearchInput} from '@/components/SearchInput/SearchInput'
import {StudioScreen} from '@/components/studio/StudioScreen/StudioScreen'
import {Field} from '@/components/studio-kit/Field'
import {Loading} from '@/components/studio-kit/Loading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {readServiceArchetype} from '@/lib/bookings/api/archetype'
import type {Service} from '@/lib/bookings/api/services/record'
import {nameOrHandle} from '@/lib/strings/display-names'
import {displayHandle} from '@/lib/strings/handles'
import {countsAsSearch} from '@/lib/strings/limits'
import {upperFirst} from '@/lib/strings/text'
import type {StaffCandidate, StaffInvite} from '@/lib/team/api/staff'
import {LONGEST_NAME} from '@/lib/team/limits'
import type {TeamMember} from '@/lib/team/members'
import {accessSummaryLabel} from '@/lib/team/words'
import {LONGEST_PHONE} from '@/lib/trade/limits'
import {useResourceQuery, useResourceSkillsQuery} from '@/state/bookings/queries/services/resources'
import {useServicesQuery} from '@/state/bookings/queries/services/services'
import {useStaffSearchQuery} from '@/state/bookings/queries/staff'
import {useKeptForm} from '@/state/kept-forms'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {staffRoleLabel} from '@/state/studio/rooms/roles'
import {useActiveStudioStore} from '@/state/studio/rooms/stores'
import {useTeamQuery} from '@/state/team/queries/team'
import {type MemberForm, useSaveMember} from '@/state/team/useSaveMember'

const COLORS = [
  '#7C3AED',
  '#0EA5E9',
  '#16A34A',
  '#EF4444',
  '#F59E0B',
  '#DB2777',
  '#0D9488',
  '#A16207',
] as const

/** Adds somebody to the team, or changes somebody without an account. */
export function AddTeamMemberScreen({route}: ScreenProps<'AddTeamMember'>) {
  const {resourceId, withoutAccount} = route.params ?? {}
  const {t} = useLingui()
  const resource = useResourceQuery(resourceId)
  const skills = useResourceSkillsQuery(resourceId)
  const isReady = !resourceId || (resource.data && skills.data)
  const hasFailed = (resource.isError && !resource.data) || (skills.isError && !skills.data)
  return (
    <StudioScreen testID="addTeamMember">
      <Layout.ViewHeader title={resourceId ? t`Change` : t`Add to the team`} />
      {isReady ? (
        <Form
          resourceId={resourceId}
          current={skills.data}
          first={{
            way: withoutAccount ? 'plain' : 'mirvak',
            name: resource.data?.name ?? '',
            phone: resource.data?.phone ?? '',
            role: 'stylist',
            color: resource.data?.color ?? COLORS[0],
            services: skills.data ?? [],
          }}
        />
      ) : hasFailed ? (
        <LoadError
          variant="page"
          sentence={t`This could not be loaded.`}
          onRetry={() => void Promise.all([resource.refetch(), skills.refetch()])}
        />
      ) : (
        <View style={a.px_lg}>
          <Loading rows={3} />
        </View>
      )}
    </StudioScreen>
  )
}

interface FormProps {
  resourceId?: string
  current?: readonly string[]
  first: MemberForm
}

function Form({resourceId, current, first}: FormProps) {
  const {t} = useLingui()
  const bottom = useBottomBarOffset(24)
  const {form, isChanged, change: set, discard} = useKeptForm(`team ${resourceId ?? ''}`, first)
  // The way alone is nothing that somebody wrote. Whoever comes back to a name finds it.
  const hasNameAlone = !!form.name && !form.account
  const [way, setWay] = useState<MemberForm['way']>(hasNameAlone ? 'plain' : first.way)
  const {save, isSaving} = useSaveMember({resourceId, current})
  const whileSaving = useWhileSaving()
  const leave = useLeave(isChanged, discard, isSaving ? whileSaving : undefined)
  const onDone = () => {
    discard()
    leave()
  }
  const {account, name, phone, role, color, services} = form
  const {data: offered = []} = useOfferedQuery()
  const isBed = (id: string) => offered.some(one => one.id === id && !takesSomebody(one))
  const isInvite = way === 'mirvak' && !resourceId
  const label = resourceId ? t`Save` : isInvite ? t`Invite` : t`Add without an account`
  const isTwice = useIsTwice(name, resourceId, account?.did)
  const canSave = isInvite ? account !== undefined : name.trim() !== ''
  return (
    <Layout.KeyboardAwareContent
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={{paddingBottom: bottom}}
    >
      <Still isOn={isSaving}>
        {!resourceId && (
          <Section>
            <SegmentedControl.Root
              label={t`How they join`}
              value={way}
              onChange={next => setWay(next as MemberForm['way'])}
            >
              <SegmentedControl.Item value="mirvak" label={t`On Mirvak`}>
                <SegmentedControl.ItemText>{t`On Mirvak`}</SegmentedControl.ItemText>
              </SegmentedControl.Item>
              <SegmentedControl.Item
                value="plain"
                testID="withoutAccount"
                label={t`Without an account`}
              >
                <SegmentedControl.ItemText>{t`Without an account`}</SegmentedControl.ItemText>
              </SegmentedControl.Item>
            </SegmentedControl.Root>
          </Section>
        )}
        {isInvite && (
          <Section>
            <AccountSearch
              chosen={account}
              onChoose={next => set({account: next, name: nameOrHandle(next) ?? ''})}
            />
          </Section>
        )}
        {!isInvite && (
          <Section>
            <Field
              testID="memberName"
              label={t`Name`}
              value={name}
              autoCapitalize="words"
              maxLength={LONGEST_NAME}
              onChangeText={next => set({name: next})}
            />
            <Field
              testID="memberPhone"
              label={t`Phone`}
              optional
              value={phone}
              keyboardType="phone-pad"
              maxLength={LONGEST_PHONE}
              onChangeText={next => set({phone: next})}
            />
          </Section>
        )}
        {isTwice && (
          <Text
            testID="memberTwice"
            accessibilityLiveRegion="polite"
            style={[a.px_lg, a.text_sm, a.leading_snug]}
          >
            {isInvite
              ? t`Somebody on the team has the same name.`
              : t`Somebody on the team has the same name. Add a second one, so that people can tell them apart.`}
          </Text>
        )}
        {isInvite && account && <Roles role={role} onChange={next => set({role: next})} />}
        <Colors color={color} onChange={next => set({color: next})} />
        <Services chosen={services} onChange={next => set({services: next})} />
      </Still>
      <Section>
        <Button
          testID="memberSave"
          label={label}
          color="primary"
          size="large"
          disabled={!canSave || isSaving}
          onPress={() =>
            void save({...form, way, services: services.filter(id => !isBed(id))}, onDone)
          }
        >
          <ButtonText>{label}</ButtonText>
          {isSaving && <ButtonIcon icon={Loader} position="right" />}
        </Button>
      </Section>
    </Layout.KeyboardAwareContent>
  )
}

/** Jobs are given, and customers choose, by the name alone. */
function useIsTwice(name: string, resourceId?: string, did?: string) {
  const {data = []} = useTeamQuery(useActiveStudioStore().storeDid)
  const wordsOf = (text: string) => text.trim().toLocaleLowerCase()
  const isSomebodyElse = (one: TeamMember) =>
    !(resourceId && one.resourceId === resourceId) && !(did && one.memberDid === did)
  return (
    !!name.trim() &&
    data.some(one => isSomebodyElse(one) && wordsOf(one.displayName) === wordsOf(name))
  )
}

const Section = ({children}: {children: ReactNode}) => (
  <View style={[a.px_lg, a.py_md, a.gap_md]}>{children}</View>
)

function SectionLabel({label, hint, isRTL}: {label: string; hint?: string; isRTL: boolean}) {
  const {textStart} = readingOf(isRTL)
  const {text_contrast_medium} = useTheme().atoms
  return (
    <View style={a.gap_2xs}>
      <Text accessibilityRole="header" style={[{fontSize: 15}, a.font_bold, textStart]}>
        {label}
      </Text>
      {!!hint && <Text style={[{fontSize: 13}, textStart, text_contrast_medium]}>{hint}</Text>}
    </View>
  )
}

interface SearchProps {
  chosen?: StaffCandidate
  onChoose: (account: StaffCandidate | undefined) => void
}

function AccountSearch({chosen, onChoose}: SearchProps) {
  const {t} = useLingui()
  const {row} = useReading()
  const {atoms} = useTheme()
  const [typed, setTyped] = useState('')
  const {data, isError, isFetching} = useStaffSearchQuery(typed.trim())
  if (chosen) {
    return (
      <View
        testID="memberChosen"
        style={[row, a.align_center, a.gap_md, a.p_md, a.rounded_lg, atoms.bg_contrast_25]}
      >
        <View style={a.flex_1}>
          <Person
            size="lg"
            avatar={chosen.avatar}
            displayName={nameOrHandle(chosen)}
            subtitle={displayHandle(chosen.handle)}
          />
        </View>
        <Button
          label={t`Somebody else`}
          color="secondary"
          size="small"
          onPress={() => onChoose(undefined)}
        >
          <ButtonText>{t`Somebody else`}</ButtonText>
        </Button>
      </View>
    )
  }
  const isSearching = countsAsSearch(typed)
  return (
    <View style={a.gap_sm}>
      <SearchInput
        testID="memberSearch"
        label={t`Search people`}
        placeholder={t`Name or username`}
        value={typed}
        onChangeText={setTyped}
      />
      {data?.map(account => (
        <Person
          key={account.did}
          size="lg"
          avatar={account.avatar}
          displayName={nameOrHandle(account)}
          subtitle={displayHandle(account.handle)}
          accessibilityHint={t`Chooses them`}
          onPress={() => onChoose(account)}
        />
      ))}
      {isSearching && !isFetching && !data?.length && (
        <Text style={[a.text_sm, atoms.text_contrast_medium]}>
          {isError
            ? t`That did not work. Please try again.`
            : t`Nobody found for “${typed.trim()}”`}
        </Text>
      )}
    </View>
  )
}

interface RolesProps {
  role: StaffInvite['role']
  onChange: (role: StaffInvite['role']) => void
}

function Roles({role, onChange}: RolesProps) {
  const {t, i18n} = useLingui()
  const {rtl} = useReading()
  return (
    <Section>
      <SectionLabel label={t`What they may do`} isRTL={rtl} />
      {(['stylist', 'admin', 'viewer'] as const).map(one => (
        <ChoiceRow
          key={one}
          testID={`memberRole-${one}`}
          title={staffRoleLabel(one, t)}
          line={upperFirst(accessSummaryLabel(one, t) ?? '', i18n.locale)}
          isChosen={one === role}
          role="radio"
          onPress={() => onChange(one)}
        />
      ))}
    </Section>
  )
}

interface ChoiceProps {
  testID: string
  title: string
  line?: string
  hint?: string
  isChosen: boolean
  role: 'radio' | 'checkbox'
  onPress: () => void
}

function ChoiceRow({testID, title, line, hint, isChosen, role, onPress}: ChoiceProps) {
  const {listed, row, textStart} = useReading()
  const {atoms} = useTheme()
  const {accentFill, accentText} = useStudioHomeTheme()
  return (
    <Pressable
      testID={testID}
      accessibilityRole={role}
      accessibilityLabel={listed([title, line])}
      accessibilityHint={hint}
      aria-checked={isChosen}
      onPress={onPress}
      style={({pressed}) => [row, a.align_center, a.gap_md, a.py_xs, pressed && {opacity: 0.6}]}
    >
      <View
        style={[
          styles.box,
          atoms.border_contrast_medium,
          role === 'radio' && {borderRadius: 11},
          isChosen && {backgroundColor: accentFill, borderColor: accentFill},
        ]}
      >
        {isChosen && <Check size="xs" fill={accentText} />}
      </View>
      <View style={a.flex_1}>
        <Text emoji style={[a.text_md, a.font_medium, textStart]}>
          {title}
        </Text>
        {!!line && <Text style={[a.text_sm, textStart, atoms.text_contrast_medium]}>{line}</Text>}
      </View>
    </Pressable>
  )
}

function Colors({color, onChange}: {color: string; onChange: (color: string) => void}) {
  const {t} = useLingui()
  const {rtl, row} = useReading()
  const {atoms} = useTheme()
  const names = [t`Purple`, t`Blue`, t`Green`, t`Red`, t`Amber`, t`Pink`, t`Teal`, t`Brown`]
  return (
    <Section>
      <SectionLabel label={t`Colour`} hint={t`Marks them in the calendar`} isRTL={rtl} />
      <View style={[row, a.flex_wrap, {gap: 6}]}>
        {COLORS.map((one, at) => (
          <Pressable
            key={one}
            accessibilityRole="radio"
            accessibilityLabel={names[at]}
            aria-checked={one === color}
            hitSlop={6}
            onPress={() => onChange(one)}
            style={[
              styles.ring,
              {borderColor: 'transparent'},
              one === color && {borderColor: atoms.text.color},
            ]}
          >
            <View style={[styles.swatch, {backgroundColor: one}]} />
          </Pressable>
        ))}
      </View>
    </Section>
  )
}

const useOfferedQuery = () => {
  const {storeDid, isOwn} = useActiveStudioStore()
  return useServicesQuery(isOwn ? {} : {sellerDid: storeDid})
}

/** Guests who sleep take nobody's time: whoever was named for a room would count as one more of them. */
const takesSomebody = (service: Service) => readServiceArchetype(service).bookingUnit !== 'night'

interface ServicesProps {
  chosen: readonly string[]
  onChange: (services: string[]) => void
}

function Services({chosen, onChange}: ServicesProps) {
  const {t} = useLingui()
  const {rtl} = useReading()
  const {data: offered, isError, refetch} = useOfferedQuery()
  const data = offered?.filter(takesSomebody)
  if (data && !data.length) return null
  return (
    <Section>
      <SectionLabel label={t`Services`} hint={t`Customers can book these with them`} isRTL={rtl} />
      {data ? (
        data.map(({id, title}) => {
          const isChosen = chosen.includes(id)
          return (
            <ChoiceRow
              key={id}
              testID={`memberService-${id}`}
              title={title}
              hint={isChosen ? t`Takes it away from them` : t`Gives it to them`}
              isChosen={isChosen}
              role="checkbox"
              onPress={() =>
                onChange(isChosen ? chosen.filter(one => one !== id) : [...chosen, id])
              }
            />
          )
        })
      ) : isError ? (
        <LoadError
          variant="row"
          sentence={t`The services could not be loaded.`}
          onRetry={() => void refetch()}
        />
      ) : (
        <Loading rows={2} />
      )}
    </Section>
  )
}

const styles = StyleSheet.create({
  box: {
    width: 22,
    height: 22,
    borderRadius: 7,
    borderWidth: 1.5,
    alignItems: 'center',
    justifyContent: 'center',
  },
  ring: {width: 34, height: 34, borderRadius: 17, borderWidth: 2, padding: 3},
  swatch: {flex: 1, borderRadius: 14},
})
