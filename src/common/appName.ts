/** How the app calls itself, by the build's `PROJECT`. The build reads it too. */
export const appName = (project = 'shopping') => (project === 'shopping' ? '泓屿云养' : '泓屿门店')
