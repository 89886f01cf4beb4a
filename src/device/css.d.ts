// Style sheets go into the browser build by being imported.
declare module '*.css';
