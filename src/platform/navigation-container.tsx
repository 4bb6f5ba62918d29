/** Without the library's parts for links and for the back button: the app sees to both itself. */
export {BaseNavigationContainer as NavigationContainer} from '@react-navigation/native'
