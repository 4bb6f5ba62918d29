/*
 * Draws the library's header: a way back, the title and a row of round buttons that lead to other
 * library screens. The buttons come from one list, so another way needs just another entry there.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonIcon} from '@/components/Button/Button'
import {Bookmark} from '@/components/icons/Bookmark'
import {Compass_Stroke2_Corner0_Rounded as Compass} from '@/components/icons/Compass'
import {Person_Stroke2_Corner0_Rounded as Person} from '@/components/icons/Person'
import {useReading} from '@/components/kit/reading'
import * as Layout from '@/components/Layout'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

/** The name of the place, and the ways on from it. */
export function LibraryHead() {
  const {t} = useLingui()
  const {row} = useReading()
  const navigation = useNavigationDeduped()
  // "as const" keeps the route names as literal types, which lets push check them against the
  // known screens. The same name serves as the React key and in the testID, as in toLibraryBrowse,
  // so renaming a route changes what tests look for.
  const ways = [
    {to: 'LibraryBrowse', label: t`Topics and authors`, icon: Compass},
    {to: 'LibrarySaved', label: t`Your shelf`, icon: Bookmark},
    {to: 'LibraryProfile', label: t`Your reading`, icon: Person},
  ] as const
  return (
    <Layout.Header.Outer noBottomBorder>
      <Layout.Header.BackButton />
      <Layout.Header.Content>
        <Layout.Header.TitleText>{t`Library`}</Layout.Header.TitleText>
      </Layout.Header.Content>
      <View style={row}>
        {ways.map(({to, label, icon}) => (
          <Button
            key={to}
            testID={`to${to}`}
            label={label}
            size="small"
            shape="round"
            color="secondary"
            variant="ghost"
            onPress={() => navigation.push(to)}
          >
            <ButtonIcon icon={icon} size="lg" />
          </Button>
        ))}
      </View>
    </Layout.Header.Outer>
  )
}
