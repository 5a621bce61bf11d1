# shellcheck shell=bash
# A switch port that requires 802.1X, by hostapd: EAP-MD5 with the user "phone17" and the password "adg", unless a test
# writes other users to /run/users. Source this after network.sh.
echo '"phone17" MD5 "adg"' >/run/users

# start_authenticator [LINE...]: adds these lines to its configuration
start_authenticator() {
    cat >/run/hostapd.conf <<END
interface=sw0
driver=wired
ieee8021x=1
eap_server=1
use_pae_group_addr=1
eap_user_file=/run/users
ctrl_interface=/run/hostapd
$(printf '%s\n' "$@")
END
    hostapd /run/hostapd.conf >>/run/hostapd.log &
    authenticator=$!
    until_true hostapd_cli -i sw0 ping
}

is_authorised() {
    hostapd_cli -i sw0 all_sta | grep -F "[AUTHORIZED]"
}
